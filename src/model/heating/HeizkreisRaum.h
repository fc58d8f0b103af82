#pragma once

#include "model/Raum.h"
#include "model/heating/Heizkreis.h"

// The place of a room in a heating circuit.
class HeizkreisRaum : public Record {
public:
    HeizkreisRaum() : Record("HeizkreisRaum", Has::None) {}

    Parent<&::Heizkreis::Raeume> Heizkreis{*this, "Heizkreis_UUID"};
    Parent<&::Raum::Heizkreise> Raum{*this, "Raum_UUID"};
};
