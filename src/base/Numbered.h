#pragma once

#include <string>
#include <string_view>

#include "base/I18n.h"

// The name that the app gives to one of a kind: "Projekt 3". Such names are counted, not unique: where one of three has
// been deleted, the next new one has number 3 again.
inline std::string Numbered(const I18n_String& kind, std::size_t number) {
    return kind.Text() + " " + std::to_string(number);
}

// Whether the app has given a name: "R12", "Heizkörper 2". Who writes over it means another one, not its end.
bool IsNumbered(std::string_view name);
bool IsNumbered(std::string_view name, std::string_view kind);  // one of this kind: "R"
