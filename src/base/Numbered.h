#pragma once

#include <algorithm>
#include <functional>
#include <string>

#include "base/I18n.h"

// A name for one more of a kind: "Projekt 3", with a number that none of the others has.
template <class All, class Text>
std::string Numbered(const I18n_String& kind, const All& others, Text nameOf) {
    for (auto number = std::ranges::distance(others) + 1;; ++number) {
        const std::string end = " " + std::to_string(number);
        if (std::ranges::none_of(others, [&](const auto& other) {
                const std::string& name = std::invoke(nameOf, other);
                return name == kind.de + end || name == kind.en + end;
            }))
            return kind.Text() + end;
    }
}

// Whether the app has given a name: "R12", "Heizkörper 2". Who writes over it means another one, not its end.
bool IsNumbered(std::string_view name);
bool IsNumbered(std::string_view name, std::string_view kind);  // one of this kind: "R"
