#pragma once

#include "energy/Dach.h"
#include "energy/Etage.h"

class Fensterflaeche;

// Base class for the outside walls of storeys and roofs.
class Aussenwand : public Record {
public:
    Aussenwand() : Record("Wand") {}

    Column<WandTypen> Wandtyp{*this, "WandTyp"};
    Column<bool> Active{*this, "IsActive"};
    Column<bool> Beheizt{*this, "IsBeheizt"};
    Column<double> U_Wert{*this, "U_Wert"};  // W/(m²K)

    // The stored value for a side of the house, which all other code names by its letter.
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

// A gable wall: the part of an outside wall that continues under a roof.
class Giebelwand : public Aussenwand {
public:
    Parent<&Dach::Giebel> ParentDach{*this, "Geschoss_UUID"};
};
