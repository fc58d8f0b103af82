#pragma once

#include <string>

// The user's settings: integers and texts by key, stored in one file in the data folder. A new value can be read at
// once, but is written to the file only by Flush().
namespace Preferences {

bool Has(const std::string& key);
int Get(const std::string& key, int otherwise);
std::string Get(const std::string& key, const std::string& otherwise);
void Set(const std::string& key, int value);
void Set(const std::string& key, const std::string& value);
void Flush();  // throws if the file cannot be written; the old file then remains intact

}
