#pragma once

#include "energy/Hauswand.h"

template <>
inline FensterTyp FromDb<FensterTyp>(const DbValue& value) {
    const std::string text = TextOf(value);
    if (text == "0") return FensterTyp::Einfach_Verglast;
    if (text == "2") return FensterTyp::Waermeschutz_Verglast;
    return FensterTyp::Doppelt_Verglast;  // also for unknown values
}

// A group of equal windows on one side of the house, with their number and size.
class Fensterflaeche : public Record {
public:
    Fensterflaeche() : Record("Fenster") {}

    Parent<&Hauswand::Fenster> ParentWand{*this, "Wand_UUID"};
    OrderColumn SortNum{*this, "SortNum"};  // among the groups with the same glazing
    Column<enum FensterTyp> FensterTyp{*this, "FensterTyp", ::FensterTyp::Doppelt_Verglast};
    Column<int> Anzahl{*this, "Anzahl"};
    Column<double> Breite{*this, "Breite"}, Laenge{*this, "Laenge"};  // m
    Column<double> U_Wert{*this, "U_Wert"};                           // W/(m²K)

    WindowLine Line() const { return {Anzahl, Breite, Laenge}; }
    void Take(const WindowLine& line) {
        Anzahl = line.Anzahl;
        Breite = line.Breite;
        Laenge = line.Laenge;
    }
};
