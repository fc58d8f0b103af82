#pragma once

#include <string>
#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

// A mixer of a heating circuit. The circuit stores type, nominal size and Kvs; together they tell the line.
struct Mischer_Data {
    Brimova_MischerTyp Typ{};
    Brimova_Nennweite Nennweite{};
    double Kvs = 0;
    std::string Beschreibung;  // German

    static void Describe(ItemFields<Mischer_Data>& fields);
};

namespace BrimovaDaten {

// From "Keine Angaben" to "Benutzerdefiniert".
const std::vector<Mischer_Data>& MischerDaten();
// None if no line has these values.
const Mischer_Data* FindMischer(Brimova_MischerTyp typ, Brimova_Nennweite nennweite, double kvs);

}
