#pragma once

#include <string>

// The user's settings: integers and texts by key, kept in one file in the data folder. A set value can be read at once
// and is in the file after Flush.
namespace Preferences {

bool Has(const std::string& key);
int Get(const std::string& key, int otherwise);
std::string Get(const std::string& key, const std::string& otherwise);
void Set(const std::string& key, int value);
void Set(const std::string& key, const std::string& value);
void Flush();  // throws when the file cannot be written; the old one is whole then

}
