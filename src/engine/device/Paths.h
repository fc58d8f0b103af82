#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

// The app's data folder and assets folder. App opens them before anything else uses them.
namespace Paths {

// Another process is using the data folder.
struct InUse : std::runtime_error {
    using runtime_error::runtime_error;
};
// The data folder is missing or empty and cannot be written to, or belongs to another user; what() is its path.
struct NotWritable : std::runtime_error {
    using runtime_error::runtime_error;
};
// Sets both folders, and locks the data folder for this process. Throws InUse or NotWritable.
//
// By default, the data folder is $XDG_DATA_HOME/<app>; if missing, it is created, accessible to its user only. The
// assets are searched from the program's folder upwards: as "assets", or "share/<app>/assets" once installed.
void Open(const std::string& app, std::filesystem::path data = {}, std::filesystem::path assets = {});

const std::filesystem::path& Data();
const std::filesystem::path& Assets();  // read only
std::filesystem::path Pictures();       // the user's own folder for pictures

}
