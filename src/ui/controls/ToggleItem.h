#pragma once

#include "base/I18n.h"
#include "engine/resources/ResourceText.h"
#include "engine/resources/Sprite.h"
#include "engine/scene/Kind.h"

// A toggle of a ToggleBarController or ToggleDropdown, as an element of its template:
//     <Item de="Wände" en="Walls" icon="Icons/wall"/>
struct ToggleItem {
    std::string De, En;
    std::shared_ptr<Sprite> Icon;
    Colour IconColor;
    std::string Identifier;

    I18n_String Text() const { return {De, En}; }

    static void Describe(ItemFields<ToggleItem>& fields) {
        fields.Property("de", &ToggleItem::De);
        fields.Property("en", &ToggleItem::En);
        fields.Property("icon", &ToggleItem::Icon);
        fields.Property("icon-color", &ToggleItem::IconColor);
        fields.Property("identifier", &ToggleItem::Identifier);
    }
};
