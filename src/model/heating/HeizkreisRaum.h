#pragma once

#include "model/Raum.h"
#include "model/heating/Heizkreis.h"

// The link between a room and a heating circuit that serves it.
class HeizkreisRaum : public Record {
public:
    HeizkreisRaum() : Record("HeizkreisRaum", Has::None) {}

    Parent<&::Heizkreis::Raeume> Heizkreis{*this, "Heizkreis_UUID"};
    Parent<&::Raum::Heizkreise> Raum{*this, "Raum_UUID"};
};
