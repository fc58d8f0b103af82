#include "engine/input/Clipboard.h"

#include <SDL_clipboard.h>

#include <memory>

namespace Clipboard {

std::string Text() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void SetText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

}
