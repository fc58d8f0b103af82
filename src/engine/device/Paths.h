#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

// The two folders that the app works with. The frame loop opens them before anything else asks.
namespace Paths {

// Without `data`, the data folder is $XDG_DATA_HOME/<app>; it is made when missing, readable by its user only. Without
// `assets`, the assets are looked for beside the program and upwards from there: in a source tree as "assets",
// installed as "share/<app>/assets".
//
// The data folder belongs to one process at a time: throws InUse while another has it. Throws NotWritable, with the
// path, where the data folder cannot be made or is not the user's own.
struct InUse : std::runtime_error {
    using runtime_error::runtime_error;
};
struct NotWritable : std::runtime_error {
    using runtime_error::runtime_error;
};
void Open(const std::string& app, std::filesystem::path data = {}, std::filesystem::path assets = {});

const std::filesystem::path& Data();
const std::filesystem::path& Assets();  // read only
std::filesystem::path Pictures();       // where the user keeps his own

}
