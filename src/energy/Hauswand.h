#pragma once

#include "energy/Dach.h"
#include "energy/Etage.h"

class Fensterflaeche;

// What walls of storeys and roofs have in common.
class Aussenwand : public Record {
public:
    Aussenwand() : Record("Wand") {}

    Column<WandTypen> Wandtyp{*this, "WandTyp"};
    Column<bool> Active{*this, "IsActive"};
    Column<bool> Beheizt{*this, "IsBeheizt"};

    // Sides go by their letters everywhere but in the column.
    static WandTypen TypeOf(char side) { return WandTypen(side - 'A' + 1); }
};

// A side of the house, its floor slab or the ceiling of its ground floor.
class Hauswand : public Aussenwand {
public:
    Parent<&Etage::Waende> ParentEtage{*this, "Geschoss_UUID"};
    Column<double> Laenge{*this, "Wandlaenge"};
    Place Stand{*this};

    Many<Fensterflaeche> Fenster{*this};
    std::vector<Fensterflaeche*> Windows(FensterTyp glazing) const;
    Fensterflaeche& AddWindow(FensterTyp glazing, int number);
};

// The wall of a side that goes on under the roof.
class Giebelwand : public Aussenwand {
public:
    Parent<&Dach::Giebel> ParentDach{*this, "Geschoss_UUID"};
};
