#pragma once

#include <exception>
#include <string>
#include <vector>

#include "base/EnumClasses.h"

// Log files in the data folder, one for each run in which something is logged. An entry is in the file when the call
// returns. If the file cannot be written, the entry goes to the developer log.
namespace Logger {

void Log(const std::string& text);
void LogUI(const std::string& text, StatusType type);  // also in the status bar; in room capture, only warnings

// The end of the log of this run, with at most `size` bytes: a shown text needs many times its length in memory.
std::string GetLog(std::size_t size = 20'000);
struct File {
    std::string Name, Text;
};
std::vector<File> GetLogsForMail();  // the logs of all runs, newest first
void Destroy();                      // for the end of a run: deletes all files but the ten newest
void DeleteLogFiles();

// Runs an action. If it throws, logs the exception and returns false.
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
