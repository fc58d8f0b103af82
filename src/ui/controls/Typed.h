#pragma once

#include <algorithm>
#include <cctype>

#include "engine/input/Input.h"
#include "engine/ui/TextEdit.h"
#include "ui/controls/FieldProperty.h"

// What is typed in an open list counts as a whole, until the mark is moved in another way.
struct Typed {
    std::string text;
    int before = -1;  // the entry that was marked
};

// After another key the first entry that begins so. If there is none, the one that was marked before; -1 if it types
// nothing.
inline int IndexOfTyped(const PropertyList& list, Typed& typed, const Stroke& stroke, int marked) {
    const auto lower = [](unsigned char byte) {  // of two bytes, as an umlaut has, the second one tells
        return byte >= 0x80 && byte < 0x9F ? byte + 0x20 : std::tolower(byte);
    };
    const bool takesBack = stroke.Is(Key::Backspace) && !typed.text.empty();
    if (stroke.text.empty() && !takesBack) return -1;
    if (typed.text.empty()) typed.before = marked;
    if (takesBack) typed.text.resize(std::size_t(TextEdit::Before(typed.text, int(typed.text.size()))));
    typed.text += stroke.text;
    if (typed.text.empty()) return typed.before;
    for (int i = 0; i < int(list.size()); ++i) {
        const std::string start = list[i]->i18n_text.Text().substr(0, typed.text.size());
        if (std::ranges::equal(start, typed.text, {}, lower, lower)) return i;
    }
    return typed.before;
}
