#pragma once

#include "model/Oeffnung.h"

// A door. It stands on the floor.
class Tuer : public OeffnungIn<Tuer, &Wand::Tueren, &Haus::TuerVorlagen> {
public:
    Tuer() : OeffnungIn("Tuer") {}
    Brimova_Bauteil Bauteil() const override { return Brimova_Bauteil::Tuer; }

private:
    Place Standing() const override { return {0, Wand::BOTTOM + Decimal(*Hoehe) / 2}; }
};
