#include "core/Logger.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "base/DateTime.h"
#include "core/Messages.h"
#include "engine/base/DevLog.h"
#include "engine/device/Paths.h"

namespace fs = std::filesystem;

namespace {

constexpr std::size_t KEPT = 10;

fs::path OfThisRun() {
    static const std::string name = "Log-" + DateTime::Now().ToString("%d%m%Y-%H%M%S") + ".txt";
    return Paths::Data() / name;
}

std::string TextOf(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// All log files, newest first. As runs never overlap, the time of the last entry gives the same order as the first.
std::vector<fs::path> Files() {
    std::vector<std::pair<fs::file_time_type, fs::path>> found;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(Paths::Data(), error)) {
        const std::string name = entry.path().filename();
        if (name.starts_with("Log-") && name.ends_with(".txt"))  // other texts are the user's own
            found.emplace_back(entry.last_write_time(error), entry.path());
    }
    std::ranges::sort(found, std::greater());
    std::vector<fs::path> files;
    for (const auto& [time, file] : found) files.push_back(file);
    return files;
}

void Delete(std::size_t kept) {
    const std::vector<fs::path> files = Files();
    std::error_code error;
    for (std::size_t i = kept; i < files.size(); ++i) fs::remove(files[i], error);
}

}

void Logger::Log(const std::string& text) {
    try {
        std::ofstream file(OfThisRun(), std::ios::app);
        file << "[" << DateTime::Now().ToString("%d-%m-%Y %H:%M:%S") << "]: " << text << "\n" << std::flush;
        if (!file) DevLog::Error(text + " (the log file cannot be written)");
    } catch (const std::exception& error) {
        DevLog::Error(text + " (not logged: " + error.what() + ")");
    }
}

void Logger::LogUI(const std::string& text, StatusType type) {
    Messages::ToUser->ShowStatus(text, type);
    Log(text);
}

std::string Logger::GetLog(std::size_t size) {
    std::ifstream file(OfThisRun(), std::ios::ate);
    const std::size_t whole = file ? std::size_t(file.tellg()) : 0;
    file.seekg(std::streamoff(whole - std::min(whole, size)));
    std::string cut;
    if (whole > size) std::getline(file, cut);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str().empty() ? "--- keine Einträge vorhanden ---" : text.str();
}

std::vector<Logger::File> Logger::GetLogsForMail() {
    std::vector<File> logs;
    for (const fs::path& file : Files()) logs.push_back({file.filename().string(), TextOf(file)});
    return logs;
}

void Logger::Destroy() { Delete(KEPT); }
void Logger::DeleteLogFiles() { Delete(0); }
