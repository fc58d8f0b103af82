#pragma once

#include "data/Record.h"

// A project of the user's list.
class Projekt : public Record {
public:
    Projekt() : Record("Projekt") {}

    Column<std::string> Bezeichnung{*this, "Bezeichnung"};
    Column<std::string> Kennung{*this, "Kennung"};
    QuietColumn<Blob> ProjektBild{*this, "ProjektBild"};
    Column<HouseTypes> Haustyp{*this, "Haustyp"};
    Column<enum AppVersion> AppVersion{*this, "AppVersion"};
    Column<double> BauflaechenGroesse{*this, "BauflaechenGroesse",
                                      -1};  // width of a grid cell in metres; -1: not chosen
};
