#pragma once

#include "base/I18n.h"
#include "engine/resources/Palette.h"
#include "engine/ui/Text.h"

// Names a project or a note in a list. What has no name can still be seen, and tapped.
inline void ShowName(const Ref<Text>& text, const std::string& name) {
    text->Text = name.empty() ? I18n_String("(ohne Namen)", "(unnamed)").Text() : name;
    text->Color = name.empty() ? Palette<"ink-soft"> : Palette<"ink">;
}
