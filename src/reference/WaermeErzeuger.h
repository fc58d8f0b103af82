#pragma once

#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

enum class ErzeugerTyp { Brennwert, Niedertemperatur, Standard, Waermepumpe, Fernwaerme, Biomasse, Elektro };
enum class ErzeugerAlter { EnEV, alt, ganz_alt, Museum };

// An entry of the catalogue of heat generators. GetDescription(Erzeuger) is its text for the user.
struct WaermeErzeuger {
    eWaermeerzeuger Erzeuger{};
    bool Dezentral = false;  // heats the room in which it stands; Typ and Alter do not apply
    ErzeugerTyp Typ{};
    ErzeugerAlter Alter{};
    std::vector<eBrennstoff> Brennstoffe;  // possible fuels; the first is the default

    static void Describe(ItemFields<WaermeErzeuger>& fields);
};

namespace BrimovaDaten {

// All entries, in the order of eWaermeerzeuger.
const std::vector<WaermeErzeuger>& ErzeugerDaten();
// Returns an empty entry for a number without a member.
const WaermeErzeuger& GetWaermeerzeugerByErzeuger(eWaermeerzeuger erzeuger);
// The central heat generators of a type and age class; can be empty.
std::vector<eWaermeerzeuger> ZentraleErzeuger(ErzeugerTyp typ, ErzeugerAlter alter);

}
