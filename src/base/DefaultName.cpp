#include "base/DefaultName.h"

#include <algorithm>

bool IsDefaultName(std::string_view name, std::string_view kind) {
    return name.size() > kind.size() && name.starts_with(kind) &&
           name.find_first_not_of("0123456789", kind.size()) == std::string_view::npos;
}

bool IsDefaultName(std::string_view name) {
    constexpr std::string_view KINDS[] = {"R",
                                          "Projekt ",
                                          "Project ",
                                          "Notiz ",
                                          "Note ",
                                          "Heizkörper ",
                                          "Heater ",
                                          "Fußbodenheizung ",
                                          "Floor heating ",
                                          "Heizkreis ",
                                          "Circuit ",
                                          "Verteiler ",
                                          "Manifold ",
                                          "Radiator ",  // "Radiator" and "Underfloor heating" are from older versions
                                          "Underfloor heating "};
    return std::ranges::any_of(KINDS, [&](std::string_view kind) { return IsDefaultName(name, kind); });
}
