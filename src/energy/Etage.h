#pragma once

#include "data/Schema.h"
#include "energy/Energiehaus.h"
#include "energy/Place.h"

// A storey of the house in the energy check, its cellar, or a part of its attic.
class Etage : public Record {
public:
    Etage() : Record("Geschoss", CHECKED_STOREYS) {}

    Parent<&Energiehaus::Etagen> ParentHaus{*this, "Haus_UUID"};
    OrderColumn SortNum{*this, "SortNum"};  // 0 is the cellar, 1 the ground floor; the attics follow the last storey
    Column<enum Geschosstyp> Geschosstyp{*this, "Geschosstyp"};
    Column<bool> Active{*this, "IsActive"};
    Column<bool> Beheizt{*this, "IsBeheizt"};
    Column<double> LichteRaumHoehe{*this, "LichteRaumhoehe"};  // attics have neither this nor a place

    Place Stand{*this};

    Many<Hauswand> Waende{*this};  // only of the ground floor
};
