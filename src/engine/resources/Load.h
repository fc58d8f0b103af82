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
