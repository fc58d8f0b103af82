#pragma once

#include <filesystem>
#include <system_error>

// Replaces the database file as a whole. The new file is complete and flushed to disk before it takes the place of the
// old one. If a function throws, the old file is unchanged. An open connection keeps using the old file.
//
// An unreadable old file is kept as a backup in the data folder, even if the database file there is only a link: beside
// its target, other files may have the same name. There are up to three backups; "…-1.sdb" is the newest.
namespace DatabaseFile {

enum class Old { Deleted, BackedUp };
void Make(const std::filesystem::path& file, Old old);  // copies the empty template; Deleted: also deletes all backups
void Repair(const std::filesystem::path& file);         // copies what can be read of the old file, without indices
std::filesystem::path BackupPath(int number = 1);
// Waits until a file or folder is on the disk. Returns an error, such as a full disk.
std::error_code Flush(const std::filesystem::path& path);

}
