#pragma once

#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

enum class ErzeugerTyp { Brennwert, Niedertemperatur, Standard, Waermepumpe, Fernwaerme, Biomasse, Elektro };
enum class ErzeugerAlter { EnEV, alt, ganz_alt, Museum };

// A kind of heat generator; GetDescription(Erzeuger) is its text.
struct WaermeErzeuger {
    eWaermeerzeuger Erzeuger{};
    bool Dezentral = false;  // stands in its room; has neither type nor age class
    ErzeugerTyp Typ{};
    ErzeugerAlter Alter{};
    std::vector<eBrennstoff> Brennstoffe;  // that it burns; a change falls back to the first

    static void Describe(ItemFields<WaermeErzeuger>& fields);
};

namespace BrimovaDaten {

// In the order of their enumeration: central ones, then decentral ones.
const std::vector<WaermeErzeuger>& ErzeugerDaten();
// An empty one for a number that is none.
const WaermeErzeuger& GetWaermeerzeugerByErzeuger(eWaermeerzeuger erzeuger);
// The central ones of a type and an age class. There can be none.
std::vector<eWaermeerzeuger> ZentraleErzeuger(ErzeugerTyp typ, ErzeugerAlter alter);

}
