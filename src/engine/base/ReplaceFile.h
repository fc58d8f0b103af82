#pragma once

#include <filesystem>
#include <string_view>

// Writes a file that only its user may read. What was there before stays until the new one is whole on the disk, and
// also when that fails: then std::system_error says why.
void ReplaceFile(const std::filesystem::path& file, std::string_view content);
