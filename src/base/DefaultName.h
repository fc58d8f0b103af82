#pragma once

#include <string>
#include <string_view>

#include "base/I18n.h"

// The default name of a new record, such as "Projekt 3". Callers pass the number of existing records plus one, so names
// can repeat: when one of three projects has been deleted, the next new project is "Projekt 3" again.
inline std::string DefaultName(const I18n_String& kind, std::size_t number) {
    return kind.Text() + " " + std::to_string(number);
}

// Whether a name is a default name in either language: "R12", "Heizkörper 2". Text fields select such a name as a
// whole, so that typing replaces it. DefaultName.cpp lists all kinds of default names.
bool IsDefaultName(std::string_view name);
bool IsDefaultName(std::string_view name, std::string_view kind);  // a default name of this kind, such as "R"
