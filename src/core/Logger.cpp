#include "core/Logger.h"

#include <fstream>

#include "core/DateTime.h"
#include "engine/device/Paths.h"

void Logger::Log(const std::string& text) {
    static const std::string name = "Log-" + DateTime::Now().ToString("ddMMyyyy-HHmmss") + ".txt";
    std::ofstream(Paths::Data() / name, std::ios::app)
        << "[" << DateTime::Now().ToString("dd-MM-yyyy HH:mm:ss") << "]: " << text << "\n";
}

void Logger::LogUI(const std::string& text, StatusType) { Log(text); }
