#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>

// Finds files below assets/ by paths without extension, ignoring case, and caches what is loaded from them. Most code
// calls Load<T>() instead.
namespace Assets {

// Sets the assets folder, once at the start. Tests may open another folder, which also empties the cache.
void Open(const std::filesystem::path& folder);
// Adds a folder whose files take precedence. So a test can have its own scene, but use the app's styles and icons.
void Add(const std::filesystem::path& folder);

// The file with this path and one of these extensions, or none. Earlier extensions take precedence.
std::optional<std::filesystem::path> File(std::string_view path, std::span<const std::string_view> extensions);
std::optional<std::filesystem::path> File(std::string_view path, std::string_view extension);
// Throws if the file cannot be read.
std::string Content(const std::filesystem::path& file);
// Keeps the contents of all files in memory, as an upgrade of the app may replace the files while the app runs.
void KeepContents();

// Normalises a path for comparison: lower case, no "/" at either end.
std::string Plain(std::string_view path);

using Reader = std::function<std::shared_ptr<void>(const std::string& path)>;
// The untyped part of Load<T>(). A path without "/" is searched in `folders`.
std::shared_ptr<void> Load(std::type_index type, std::string_view path, std::span<const std::string_view> folders,
                           const Reader& read);

}
