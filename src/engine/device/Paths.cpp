#include "engine/device/Paths.h"

#include <fcntl.h>
#include <glib.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/DevLog.h"

namespace Paths {
namespace {

namespace fs = std::filesystem;

fs::path g_data, g_assets;
int g_claim = -1;  // file descriptor of the data folder, locked against other processes

fs::path UserData() {
    if (const char* folder = getenv("XDG_DATA_HOME"); folder && fs::path(folder).is_absolute()) return folder;
    const char* home = getenv("HOME");
    if (!home || !*home)
        if (const passwd* user = getpwuid(getuid())) home = user->pw_dir;
    if (!home) throw std::runtime_error("the user has no home folder");
    return fs::path(home) / ".local/share";
}

void MakePrivate(const fs::path& folder) {
    if (fs::is_directory(folder)) return;
    if (folder.has_parent_path()) fs::create_directories(folder.parent_path());
    if (mkdir(folder.c_str(), 0700) != 0 && !fs::is_directory(folder))  // another process may have just made it
        throw fs::filesystem_error("the data folder cannot be made", folder, {errno, std::generic_category()});
}

void Claim(const fs::path& folder) {
    if (g_claim >= 0) close(g_claim);
    g_claim = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (flock(g_claim, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw InUse("another process works with " + folder.string());
}

fs::path FindAssets(const std::string& app) {
    const fs::path program = fs::read_symlink("/proc/self/exe");
    for (fs::path folder = program.parent_path();; folder = folder.parent_path()) {
        for (const fs::path& assets : {folder / "assets", folder / "share" / app / "assets"})
            if (fs::is_directory(assets)) return assets;
        if (folder == folder.parent_path()) break;
    }
    DevLog::Warning("there is no assets folder beside " + program.string());
    return program.parent_path() / "assets";
}

}

void Open(const std::string& app, fs::path data, fs::path assets) {
    g_data = data.empty() ? UserData() / app : fs::absolute(data);
    try {
        MakePrivate(g_data);
        Claim(g_data);
        // Withdraws permissions that others may have on an existing folder. A write-protected disk is accepted if the
        // folder has content, so that the user can still read his data.
        std::error_code error;
        if (data.empty()) fs::permissions(g_data, fs::perms::owner_all, error);
        if (error && (error != std::errc::read_only_file_system || fs::is_empty(g_data))) throw NotWritable(g_data);
    } catch (const fs::filesystem_error& error) {
        throw NotWritable(error.path1().string());
    }
    g_assets = assets.empty() ? FindAssets(app) : fs::absolute(assets);
}

const fs::path& Data() {
    if (g_data.empty()) throw std::logic_error("the data folder was asked for before Paths::Open");
    return g_data;
}

const fs::path& Assets() { return g_assets; }

fs::path Pictures() {
    const gchar* pictures = g_get_user_special_dir(G_USER_DIRECTORY_PICTURES);
    std::error_code unable;
    return pictures && fs::is_directory(pictures, unable) ? pictures : g_get_home_dir();
}

}
