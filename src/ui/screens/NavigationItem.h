#pragma once

#include "base/I18n.h"
#include "engine/base/Vector.h"

// A custom item that a screen adds to the navigation bar: a text, or a button with an icon or a text.
//     CustomItems = {{ItemPosition::Left, "Cancel", "ic_clear_white_48px", {20, 20}, "Close"}};
struct NavigationItem_Data {
    enum class ItemType { Text, Button };
    enum class ItemPosition { Left, Center, Right };

    ItemType Type;
    ItemPosition Position;
    std::string Name;  // name of the item's object
    I18n_String Text;
    std::string Image;  // name of an icon
    vec2 ImageSize{0};
    std::string Data;  // passed on by a tap; a button without data cannot be tapped

    NavigationItem_Data(ItemPosition position, std::string name, I18n_String text)
        : Type(ItemType::Text), Position(position), Name(std::move(name)), Text(std::move(text)) {}
    NavigationItem_Data(ItemPosition position, std::string name, std::string icon, vec2 iconSize, std::string data)
        : Type(ItemType::Button), Position(position), Name(std::move(name)), Image(std::move(icon)),
          ImageSize(iconSize), Data(std::move(data)) {}
    NavigationItem_Data(ItemPosition position, std::string name, I18n_String text, std::string data)
        : Type(ItemType::Button), Position(position), Name(std::move(name)), Text(std::move(text)),
          Data(std::move(data)) {}
};
