#pragma once

#include <string_view>

// Opens a screen to which no button leads. Throws if what the screen shows is missing, for example an open project.
void OpenHiddenScreen(std::string_view name);
