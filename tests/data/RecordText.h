#pragma once

#include "data/Record.h"

// Writes records as text, one a line, to compare them with each other and with what the file gives back.

inline void Write(std::string& text, int depth, const Record& record) {
    text += std::string(std::size_t(depth) * 2, ' ') + record.UUID->ToString();
    for (const auto& [column, value] : record.Row()) {
        const std::string stored = TextOf(value);
        if (stored.empty() || stored == Guid().ToString()) continue;  // an empty UUID means no value
        const auto number = Numbers::Parse<double>(stored);           // SQLite drops trailing zeros
        text += " " + column + "=" + (number ? Numbers::Stored(*number) : stored);
    }
    text += "\n";
}

template <class Kind>
void Write(std::string& text, int depth, const Many<Kind>& list) {
    for (const Kind& record : list) Write(text, depth, record);
}
