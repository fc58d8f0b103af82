#include "base/Numbered.h"

bool IsNumbered(std::string_view name) {
    constexpr std::string_view KINDS[] = {"R",
                                          "Projekt ",
                                          "Project ",
                                          "Notiz ",
                                          "Note ",
                                          "Heizkörper ",
                                          "Radiator ",
                                          "Fußbodenheizung ",
                                          "Underfloor heating ",
                                          "Heizkreis ",
                                          "Circuit ",
                                          "Verteiler ",
                                          "Manifold "};
    const std::size_t number = name.find_last_not_of("0123456789") + 1;
    return number < name.size() && std::ranges::count(KINDS, name.substr(0, number));
}
