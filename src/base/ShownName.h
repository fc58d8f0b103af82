#pragma once

#include <vector>

#include "base/I18n.h"

// What is called by a name that the user has written. Without one, or with nothing but blanks, it can still be seen and
// tapped in a list.
inline bool HasName(const std::string& name) { return name.find_first_not_of(" \t\n") != name.npos; }
inline I18n_String ShownName(const std::string& name) {
    return HasName(name) ? I18n_String(name) : I18n_String("(ohne Namen)", "(unnamed)");
}

// "Küche, Flur, Bad"; of many the first ones, and how many more there are.
inline std::string ShownNames(const std::vector<std::string>& names) {
    constexpr std::size_t MOST = 8;
    std::string shown;
    for (std::size_t i = 0; i < names.size() && i < MOST; ++i)
        shown += (shown.empty() ? "" : ", ") + ShownName(names[i]).Text();
    if (names.size() <= MOST) return shown;
    const std::string others = std::to_string(names.size() - MOST);
    return shown + I18n_String(" und " + others + " weitere", " and " + others + " more").Text();
}
