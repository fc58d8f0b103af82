#pragma once

#include <string>
#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

// An entry of the catalogue of mixing valves. A Heizkreis stores Typ, Nennweite and Kvs, which identify the entry.
struct Mischer_Data {
    Brimova_MischerTyp Typ{};
    Brimova_Nennweite Nennweite{};
    double Kvs = 0;            // 0 if user-defined: only the Heizkreis has the value
    std::string Beschreibung;  // text for the user, in German only

    static void Describe(ItemFields<Mischer_Data>& fields);
};

namespace BrimovaDaten {

// All entries, including "Keine Angaben" and "Benutzerdefiniert".
const std::vector<Mischer_Data>& MischerDaten();
// Null if no entry has these values.
const Mischer_Data* FindMischer(Brimova_MischerTyp typ, Brimova_Nennweite nennweite, double kvs);

}
