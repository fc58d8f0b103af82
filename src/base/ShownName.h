#pragma once

#include "base/I18n.h"

// What is called by a name that the user has written. Without one, or with nothing but blanks, it can still be seen and
// tapped in a list.
inline bool HasName(const std::string& name) { return name.find_first_not_of(" \t\n") != name.npos; }
inline I18n_String ShownName(const std::string& name) {
    return HasName(name) ? I18n_String(name) : I18n_String("(ohne Namen)", "(unnamed)");
}
