#pragma once

#include "data/Schema.h"
#include "energy/Energiehaus.h"
#include "energy/Place.h"

// A storey of a house in the energy check, its cellar, or one of the two storeys of its attic.
class Etage : public Record {
public:
    Etage() : Record("Geschoss", CHECKED_STOREYS) {}

    Parent<&Energiehaus::Etagen> ParentHaus{*this, "Haus_UUID"};
    OrderColumn SortNum{*this, "SortNum"};  // 0 is the cellar, 1 the ground floor; the attic comes last
    Column<enum Geschosstyp> Geschosstyp{*this, "Geschosstyp"};
    Column<bool> Active{*this, "IsActive"};
    Column<bool> Beheizt{*this, "IsBeheizt"};
    Column<double> LichteRaumHoehe{*this, "LichteRaumhoehe"};  // m; not set in the attic

    Place Stand{*this};  // not set in the attic

    Many<Hauswand> Waende{*this};  // only the ground floor and the lower storey of the attic have walls
};
