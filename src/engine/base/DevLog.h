#pragma once

#include <functional>
#include <string_view>

// Messages for developers, written to standard error. They do not appear in the log files that the app keeps for its
// users.
namespace DevLog {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view text);
inline void Info(std::string_view text) { Write(Level::Info, text); }
inline void Warning(std::string_view text) { Write(Level::Warning, text); }
inline void Error(std::string_view text) { Write(Level::Error, text); }

// Called with every message, if set. Tests use it to fail on unexpected warnings and errors.
inline std::function<void(Level, std::string_view)> Observer;

}
