#pragma once

#include "base/ShownName.h"
#include "engine/resources/Palette.h"
#include "engine/ui/Text.h"

// Shows the name of a project or a note in a list; without a name, a placeholder in a softer colour.
inline void ShowName(const Ref<Text>& text, const std::string& name) {
    text->Text = ShownName(name).Text();
    text->Color = HasName(name) ? Palette<"ink"> : Palette<"ink-soft">;
}
