#pragma once

#include "base/EnumClasses.h"

// The sides of the plan. Each wall of a room belongs to one of the four sides.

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

// The next side clockwise.
constexpr WandAusrichtung convertWandausrichtung2GraphRichtung(WandAusrichtung side) {
    switch (side) {
        case WandAusrichtung::links: return WandAusrichtung::oben;
        case WandAusrichtung::oben: return WandAusrichtung::rechts;
        case WandAusrichtung::rechts: return WandAusrichtung::unten;
        case WandAusrichtung::unten: return WandAusrichtung::links;
        case WandAusrichtung::none: break;
    }
    return WandAusrichtung::none;
}

inline bool EntgegengesetzteAusrichtung(WandAusrichtung side, WandAusrichtung other) {
    return side != WandAusrichtung::none && invertWandausrichtung(side) == other;
}
