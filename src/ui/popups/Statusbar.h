#pragma once

#include <string>

#include "base/EnumClasses.h"
#include "engine/base/Event.h"
#include "engine/ui/Rect.h"

// The line for the user at the lower edge of the energy check's screens. Logger::LogUI is what most code calls.
namespace Statusbar {

inline Event<std::string, StatusType> OnLog;  // for screens that have their own

void SetParent(Ref<Rect> parent);                    // makes it, or moves it there with its text
void Log(const std::string& text, StatusType type);  // shows its first line
void Hide(bool hide);                                // slides it out of view, or back

}
