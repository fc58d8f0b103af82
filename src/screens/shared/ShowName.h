#pragma once

#include "base/ShownName.h"
#include "engine/resources/Palette.h"
#include "engine/ui/Text.h"

// Names a project or a note in a list.
inline void ShowName(const Ref<Text>& text, const std::string& name) {
    text->Text = ShownName(name).Text();
    text->Color = HasName(name) ? Palette<"ink"> : Palette<"ink-soft">;
}
