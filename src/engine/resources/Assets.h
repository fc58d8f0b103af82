#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>

// The files below assets/, found without ending and without regard to letter case. Load<T>() is what most code calls.
namespace Assets {

// Says where the assets are, once at the start. Tests may open another folder; what was loaded before is forgotten.
void Open(const std::filesystem::path& folder);
// Puts the files of another folder over them: a test's own scene that uses the app's styles and icons.
void Add(const std::filesystem::path& folder);

// The file of a path that has one of these endings.
std::optional<std::filesystem::path> File(std::string_view path, std::span<const std::string_view> endings);
std::optional<std::filesystem::path> File(std::string_view path, std::string_view ending);

// In lower case and without "/" at the ends: how paths are compared.
std::string Plain(std::string_view path);

// Load<T>() without its type.
using Reader = std::function<std::shared_ptr<void>(const std::string& path)>;
std::shared_ptr<void> Load(std::type_index type, std::string_view path, std::span<const std::string_view> homes,
                           const Reader& read);

}
