#pragma once

#include "model/heating/Heizkreis.h"

// A manifold of a floor heating's circuit.
class Verteiler : public Record {
public:
    Verteiler() : Record("Verteiler") {}

    Parent<&::Heizkreis::Verteiler> Heizkreis{*this, "Heizkreis_UUID"};
    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<int> Innendurchmesser{*this, "Innendurchmesser"};  // mm
    Column<int> Zuleitung{*this, "Zuleitung"};                // m

    Many<Heizung> Heizungen{*this};
};
