#pragma once

#include <string>

// The desktop's clipboard. Without a window, reading returns an empty text and writing does nothing.
namespace Clipboard {

std::string Text();
void SetText(const std::string& text);

}
