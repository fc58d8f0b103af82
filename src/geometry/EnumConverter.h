#pragma once

#include "base/Sides.h"
#include "plan/Vector3d.h"

// Where the sides of a room lie in the plan.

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
