#include "core/Logger.h"

#include <fstream>

#include "core/DateTime.h"
#include "engine/base/DevLog.h"
#include "engine/device/Paths.h"

void Logger::Log(const std::string& text) {
    static const std::string name = "Log-" + DateTime::Now().ToString("ddMMyyyy-HHmmss") + ".txt";
    try {
        std::ofstream(Paths::Data() / name, std::ios::app)
            << "[" << DateTime::Now().ToString("dd-MM-yyyy HH:mm:ss") << "]: " << text << "\n";
    } catch (const std::exception& error) {
        DevLog::Error(text + " (not logged: " + error.what() + ")");
    }
}

void Logger::LogUI(const std::string& text, StatusType) { Log(text); }
