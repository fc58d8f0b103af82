#pragma once

#include <string>

#include "base/EnumClasses.h"
#include "engine/base/Event.h"
#include "engine/ui/Rect.h"

// The status bar at the lower edge of the energy check. Most code calls Logger::LogUI instead.
namespace Statusbar {

inline Event<std::string, StatusType> OnLog;  // for screens that show the texts in another place

void SetParent(Ref<Rect> parent);                    // creates the status bar, or moves it to another parent
void Log(const std::string& text, StatusType type);  // shows only the first line of `text`
void Hide(bool hide);                                // slides the status bar out of view, or back

}
