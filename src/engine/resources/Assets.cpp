#include "engine/resources/Assets.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <stdexcept>
#include <unordered_map>

#include "engine/base/DevLog.h"

namespace fs = std::filesystem;

namespace Assets {
namespace {

struct Store {
    std::map<std::string, std::vector<fs::path>> Files;  // by Plain() path without extension
    std::map<fs::path, std::string> Contents;            // those that KeepContents() has read
    std::unordered_map<std::type_index, std::unordered_map<std::string, std::shared_ptr<void>>> Loaded;
};

// Never destroyed: when the process ends, the OpenGL context is gone before loaded textures could be released.
Store& TheStore() {
    static Store& store = *new Store;
    return store;
}

}

void Open(const fs::path& folder) {
    Store& store = TheStore();
    store.Files.clear();
    store.Contents.clear();
    store.Loaded.clear();
    Add(folder);
}

void Add(const fs::path& folder) {
    Store& store = TheStore();
    std::error_code error;
    for (fs::recursive_directory_iterator i(folder, error), end; !error && i != end; i.increment(error)) {
        if (!i->is_regular_file()) continue;
        const fs::path inside = i->path().lexically_relative(folder);
        auto& files = store.Files[Plain((inside.parent_path() / inside.stem()).generic_string())];
        files.insert(files.begin(), i->path());
    }
    if (error) DevLog::Error("the assets in " + folder.string() + " cannot be read: " + error.message());
}

std::optional<fs::path> File(std::string_view path, std::span<const std::string_view> extensions) {
    const auto& files = TheStore().Files;
    const auto found = files.find(Plain(path));
    if (found == files.end()) return std::nullopt;
    for (const std::string_view extension : extensions)
        for (const fs::path& file : found->second)
            if (Plain(file.extension().string()) == extension) return file;
    return std::nullopt;
}

std::optional<fs::path> File(std::string_view path, std::string_view extension) { return File(path, {&extension, 1}); }

std::string Content(const fs::path& file) {
    const auto& contents = TheStore().Contents;
    if (const auto kept = contents.find(file); kept != contents.end()) return kept->second;
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error(file.string() + " cannot be read");
    return {std::istreambuf_iterator<char>(stream), {}};
}

void KeepContents() {
    Store& store = TheStore();
    for (const auto& [path, files] : store.Files)
        for (const fs::path& file : files)
            if (std::ifstream stream(file, std::ios::binary); stream)
                store.Contents.emplace(file, std::string(std::istreambuf_iterator<char>(stream), {}));
}

std::string Plain(std::string_view path) {
    while (path.starts_with('/')) path.remove_prefix(1);
    while (path.ends_with('/')) path.remove_suffix(1);
    std::string plain(path);
    for (char& c : plain)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return plain;
}

std::shared_ptr<void> Load(std::type_index type, std::string_view path, std::span<const std::string_view> folders,
                           const Reader& read) {
    // The cached resources of this type by path; null for those that are missing or damaged. Looked up again after
    // read(), which may load further resources.
    const auto loaded = [type]() -> auto& { return TheStore().Loaded[type]; };
    const std::string asked = Plain(path);
    if (const auto found = loaded().find(asked); found != loaded().end()) return found->second;

    std::shared_ptr<void> thing;
    std::string trouble = "there is none";
    static constexpr std::string_view AS_WRITTEN[] = {""};
    for (const std::string_view folder : asked.find('/') == std::string::npos ? folders : AS_WRITTEN) {
        const std::string full = Plain(folder) + (folder.empty() ? "" : "/") + asked;
        if (const auto found = loaded().find(full); found != loaded().end() && found->second) {
            thing = found->second;
        } else {
            try {
                thing = read(full);
            } catch (const std::exception& error) {
                trouble = error.what();
            }
            if (thing) loaded()[full] = thing;
        }
        if (thing) break;
    }
    if (!thing) {
        const std::string_view name = type.name();  // mangled: "4Font" for a class Font outside namespaces
        DevLog::Warning(std::string(name.substr(name.find_first_not_of("0123456789"))) + " '" + std::string(path) +
                        "': " + trouble);
    }
    return loaded()[asked] = thing;
}

}
