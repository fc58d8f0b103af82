#include "engine/base/ReplaceFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <system_error>

namespace {

bool WriteAll(int file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = write(file, content.data(), content.size());
        if (written < 0) return false;
        content.remove_prefix(std::size_t(written));
    }
    return fsync(file) == 0;
}

}

void ReplaceFile(const std::filesystem::path& path, std::string_view content) {
    const std::filesystem::path fresh = std::filesystem::path(path) += ".new";
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool good = file >= 0 && WriteAll(file, content);
    int error = errno;
    if (file >= 0) close(file);
    if (good && rename(fresh.c_str(), path.c_str()) != 0) {
        good = false;
        error = errno;
    }
    if (good) return;
    if (file >= 0) unlink(fresh.c_str());
    throw std::system_error(error, std::generic_category(), path.string() + " cannot be written");
}
