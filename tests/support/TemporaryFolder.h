#pragma once

#include <cstdlib>
#include <filesystem>
#include <system_error>

// A new, empty folder, deleted with its content by the destructor. Declare it before objects that write into it, such
// as an App.
struct TemporaryFolder : std::filesystem::path {
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "brimova-XXXXXX";
        if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
        assign(name);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(*this, ignored);
    }
};
