#pragma once

#include "model/Oeffnung.h"

// A door. It stands on the floor.
class Tuer : public OeffnungIn<Tuer, &Wand::Tueren, &Haus::TuerVorlagen> {
public:
    Tuer() : OeffnungIn("Tuer") {}
    Brimova_Bauteil Bauteil() const override { return Brimova_Bauteil::Tuer; }

private:
    Place FixedPlace() const override { return {0, FLOOR_HEIGHT + Decimal(*Hoehe) / 2}; }
};
