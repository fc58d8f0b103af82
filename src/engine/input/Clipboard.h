#pragma once

#include <string>

// The desktop's clipboard; empty while there is no window.
namespace Clipboard {

std::string Text();
void SetText(const std::string& text);

}
