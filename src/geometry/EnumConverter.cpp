#include "geometry/EnumConverter.h"

Vector3d wandAusrichtungToVector3(WandAusrichtung side) {
    switch (side) {
        case WandAusrichtung::links: return Vector3d::left;
        case WandAusrichtung::rechts: return Vector3d::right;
        case WandAusrichtung::oben: return Vector3d::forward;
        case WandAusrichtung::unten: return Vector3d::back;
        case WandAusrichtung::none: break;
    }
    return Vector3d::zero;
}

vec3 getOffsetVector(TeilraumKategorie kategorie) {
    switch (kategorie) {
        using enum TeilraumKategorie;
        case EckeObenRechts: return {-1, 0, -1};
        case EckeObenLinks: return {1, 0, -1};
        case EckeUntenRechts: return {-1, 0, 1};
        case EckeUntenLinks: return {1, 0, 1};
        case WandOben:
        case UntenOffen: return {0, 0, -1};
        case WandRechts:
        case LinksOffen: return {-1, 0, 0};
        case WandLinks:
        case RechtsOffen: return {1, 0, 0};
        case WandUnten:
        case ObenOffen:
        case WandRechtsLinks: return {0, 0, 1};
        default: return {0, 0, 0};
    }
}
