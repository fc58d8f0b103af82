#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Unpacks ZIP archives.
namespace ZipFile {

// All entries of an archive in memory into this folder, over files that are there already. False, and the reason in the
// log, when that fails. An archive that is damaged, or has an entry that would leave the folder, is refused before
// anything is written.
bool UnZip(const std::filesystem::path& folder, std::string_view archive);
// The archive that is stored under this path in the assets; without a destination into the data folder. False without a
// word when there is none.
bool UnzipResource(const std::string& path, std::filesystem::path destination = {});

}
