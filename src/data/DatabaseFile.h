#pragma once

#include <filesystem>

// The database file as a whole, while nobody has it open. Each function puts a new one in its place, complete and on
// the disk before the old one gives way. That one stays in the folder, as the last ones before it: "…-1.sdb" is the
// newest. When they throw, the old file is still there.
namespace DatabaseFile {

void Make(const std::filesystem::path& file);  // from the empty template
void Mend(const std::filesystem::path& file);  // with what can be read of the old one, and without indices
std::filesystem::path Aside(const std::filesystem::path& file, int number = 1);  // where the old ones are

}
