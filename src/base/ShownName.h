#pragma once

#include <vector>

#include "base/I18n.h"

// Names that the user has entered, as lists and messages show them. An empty or blank name is shown as a placeholder,
// so that its entry in a list can still be seen and tapped.
inline bool HasName(const std::string& name) { return name.find_first_not_of(" \t\n") != name.npos; }
inline I18n_String ShownName(const std::string& name) {
    return HasName(name) ? I18n_String(name) : I18n_String("(ohne Namen)", "(unnamed)");
}

// Lists up to eight names for a message, and counts the rest: "Küche, Flur, Bad", "..., Bad und 3 weitere".
inline std::string ShownNames(const std::vector<std::string>& names) {
    constexpr std::size_t MOST = 8;
    std::string shown;
    for (std::size_t i = 0; i < names.size() && i < MOST; ++i)
        shown += (shown.empty() ? "" : ", ") + ShownName(names[i]).Text();
    if (names.size() <= MOST) return shown;
    const std::string others = std::to_string(names.size() - MOST);
    return shown + I18n_String(" und " + others + " weitere", " and " + others + " more").Text();
}
