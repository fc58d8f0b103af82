#pragma once

#include "model/Oeffnung.h"

// A window. It stands halfway up its wall.
class RaumFenster : public OeffnungIn<RaumFenster, &Wand::Fenster, &Haus::FensterVorlagen> {
public:
    RaumFenster() : OeffnungIn("Fenster") {}
    Brimova_Bauteil Bauteil() const override { return Brimova_Bauteil::Fenster; }

private:
    Place FixedPlace() const override { return {0, FLOOR_HEIGHT + WALL_HEIGHT / 2}; }
};
