#pragma once

#include "data/Record.h"

// What records say, one a line, to be compared: also with those that the file gives back.

inline void Write(std::string& text, int depth, const Record& record) {
    text += std::string(std::size_t(depth) * 2, ' ') + record.UUID->ToString();
    for (const auto& [column, value] : record.Row()) {
        const std::string stored = TextOf(value);
        if (stored.empty() || stored == Guid().ToString()) continue;  // as good as none
        const auto number = Numbers::Parse<double>(stored);           // the file drops last zeros
        text += " " + column + "=" + (number ? Numbers::Stored(*number) : stored);
    }
    text += "\n";
}

template <class Kind>
void Write(std::string& text, int depth, const Many<Kind>& list) {
    for (const Kind& record : list) Write(text, depth, record);
}
