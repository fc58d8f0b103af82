#pragma once

#include "engine/resources/Assets.h"

// Loads a Template, Sprite, Texture, Svg, Font, Material or Shape by its path below assets/:
//     m_icon = Load<Svg>("house");
// Resources are cached until the process ends, so the same path returns the same object. If a resource is missing or
// damaged, Load returns null and logs one warning.
//
// Any class can be loaded that has
//     static constexpr std::string_view FOLDERS[] = {"Icons/"};   // folders in which a path without "/" is searched
//     static std::shared_ptr<T> Read(const std::string& path);    // null if the file is missing; throws if damaged
template <class T>
std::shared_ptr<T> Load(std::string_view path) {
    return std::static_pointer_cast<T>(Assets::Load(
        typeid(T), path, T::FOLDERS, [](const std::string& full) -> std::shared_ptr<void> { return T::Read(full); }));
}
