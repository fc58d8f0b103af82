#include "engine/base/DevLog.h"

#include <cstdio>

void DevLog::Write(Level level, std::string_view text) {
    static constexpr const char* NAMES[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", NAMES[int(level)], int(text.size()), text.data());
    if (Observer) Observer(level, text);
}
