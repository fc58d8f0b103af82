#pragma once

#include <functional>
#include <string_view>

// Messages for developers, on standard error. Users never see them; the app's log file is another thing.
namespace DevLog {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view text);
inline void Info(std::string_view text) { Write(Level::Info, text); }
inline void Warning(std::string_view text) { Write(Level::Warning, text); }
inline void Error(std::string_view text) { Write(Level::Error, text); }

// Hears every message as well: tests fail on warnings and errors that they did not expect.
inline std::function<void(Level, std::string_view)> Observer;

}
