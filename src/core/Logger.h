#pragma once

#include <exception>
#include <string>
#include <vector>

#include "base/EnumClasses.h"

// The log files in the data folder, one for each run that has something to say. A line is on disk when the call
// returns; one that cannot be written is dropped.
namespace Logger {

void Log(const std::string& text);
void LogUI(const std::string& text, StatusType type);  // shown in the status bar, too; warnings also in room capture

std::string GetLog();  // of this run, the newest part
struct File {
    std::string Name, Text;
};
std::vector<File> GetLogsForMail();  // of all runs, the newest first
void Destroy();                      // at the end of a run: keeps the ten newest files
void DeleteLogFiles();

// False, and the reason in the log, when the action fails.
template <class Action>
bool Try(const std::string& operation, Action action) {
    try {
        action();
        return true;
    } catch (const std::exception& error) {
        LogUI("Fehler in " + operation + ": " + error.what(), StatusType::Error);
        return false;
    }
}

}
