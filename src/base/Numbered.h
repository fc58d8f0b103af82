#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/I18n.h"

// A name for one more of a kind: "Projekt 3", with a number that none of the others has.
inline std::string Numbered(const I18n_String& kind, const std::vector<std::string>& others) {
    for (std::size_t number = others.size() + 1;; ++number) {
        const std::string end = " " + std::to_string(number);
        if (std::ranges::none_of(others,
                                 [&](const auto& name) { return name == kind.de + end || name == kind.en + end; }))
            return kind.Text() + end;
    }
}
