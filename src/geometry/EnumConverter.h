#pragma once

#include "core/EnumClasses.h"
#include "geometry/Vector3d.h"

// The sides of a room, and where they lie in the plan.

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

constexpr Vector3d wandAusrichtungToVector3(WandAusrichtung side) {
    switch (side) {
        case WandAusrichtung::links: return Vector3d::left;
        case WandAusrichtung::rechts: return Vector3d::right;
        case WandAusrichtung::oben: return Vector3d::forward;
        case WandAusrichtung::unten: return Vector3d::back;
        case WandAusrichtung::none: break;
    }
    return Vector3d::zero;
}
