#pragma once

#include <string_view>

// Opens a screen to which no button leads. Throws when it has nothing to show at present.
void OpenHiddenScreen(std::string_view name);
