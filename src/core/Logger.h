#pragma once

#include <string>

#include "core/EnumClasses.h"

// The log file of this run in the data folder. A line is on disk when the call returns; one that cannot be written is
// dropped.
namespace Logger {

void Log(const std::string& text);
void LogUI(const std::string& text, StatusType type);  // shown to the user as well, where there is a status bar

}
