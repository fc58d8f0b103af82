#include "engine/base/DevLog.h"

#include <cstdio>

#include "engine/base/EnumTable.h"

void DevLog::Write(Level level, std::string_view text) {
    static constexpr EnumTable<Level, const char*> NAMES({"", "warning: ", "error: "});
    std::fprintf(stderr, "%s%.*s\n", NAMES[level], int(text.size()), text.data());
    if (Observer) Observer(level, text);
}
