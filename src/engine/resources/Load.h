#pragma once

#include "engine/resources/Assets.h"

// A Template, Sprite, Texture, Svg, Font, Material or Shape by its path under assets/:
//     m_icon = Load<Svg>("house");
// It stays for the process, and the same path gives the same thing. What is missing or damaged gives none, and one
// warning.
//
// Any class can be loaded that has
//     static constexpr std::string_view HOMES[] = {"Icons/"};     // folders where names without "/" are looked for
//     static std::shared_ptr<T> Read(const std::string& path);    // none if there is no such; throws if it is damaged
template <class T>
std::shared_ptr<T> Load(std::string_view path) {
    return std::static_pointer_cast<T>(Assets::Load(
        typeid(T), path, T::HOMES, [](const std::string& full) -> std::shared_ptr<void> { return T::Read(full); }));
}

// All in a folder, ordered by name, numbers by value. For classes with
//     static constexpr std::string_view ENDINGS[] = {".png", ".jpg"};
template <class T>
std::vector<std::shared_ptr<T>> LoadAll(std::string_view folder) {
    std::vector<std::shared_ptr<T>> all;
    for (const std::string& path : Assets::In(folder, T::ENDINGS))
        if (auto one = Load<T>(path)) all.push_back(std::move(one));
    return all;
}
