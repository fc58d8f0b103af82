#pragma once

#include "base/EnumClasses.h"

// The four sides of the plan, to which walls belong.

constexpr WandAusrichtung invertWandausrichtung(WandAusrichtung side) {
    switch (side) {
        case WandAusrichtung::links: return WandAusrichtung::rechts;
        case WandAusrichtung::rechts: return WandAusrichtung::links;
        case WandAusrichtung::oben: return WandAusrichtung::unten;
        case WandAusrichtung::unten: return WandAusrichtung::oben;
        case WandAusrichtung::none: break;
    }
    return WandAusrichtung::none;
}

inline bool EntgegengesetzteAusrichtung(WandAusrichtung side, WandAusrichtung other) {
    return side != WandAusrichtung::none && invertWandausrichtung(side) == other;
}
