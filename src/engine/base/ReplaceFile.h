#pragma once

#include <filesystem>
#include <string_view>

// Replaces the content of a file atomically; only the file's owner may read it. If writing fails, the old file remains
// as it was, and std::system_error is thrown.
void ReplaceFile(const std::filesystem::path& file, std::string_view content);
