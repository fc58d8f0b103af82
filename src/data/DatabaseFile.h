#pragma once

#include <filesystem>

// The database file as a whole, while nobody has it open. Each function puts a new one in its place, complete and on
// the disk before the old one gives way. When they throw, the old file is still there.
//
// An old one that could not be read is put aside: it stays in the folder, as the last ones before it, and "…-1.sdb" is
// the newest.
namespace DatabaseFile {

enum class Old { Deleted, PutAside };
void Make(const std::filesystem::path& file, Old old);  // from the empty template; Deleted: with all put aside before
void Mend(const std::filesystem::path& file);           // with what can be read of the old one, and without indices
std::filesystem::path Aside(const std::filesystem::path& file, int number = 1);  // where the old ones are

}
