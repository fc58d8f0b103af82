#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Unpacks ZIP archives whose entries are stored or deflated, and not encrypted.
namespace ZipFile {

// Unpacks an archive in memory into a folder, and overwrites existing files. If that fails, logs the reason and returns
// false. Writes nothing if the archive is damaged or has an entry with a path out of the folder.
bool UnZip(const std::filesystem::path& folder, std::string_view archive);
// Unpacks an archive from the assets, by default into the data folder. False without a log entry if there is no such
// archive.
bool UnzipResource(const std::string& path, std::filesystem::path destination = {});

}
