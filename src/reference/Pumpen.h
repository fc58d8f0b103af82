#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

// An entry of the pump catalogue. When the user chooses it, its values are copied into the Heizkreispumpe.
struct Pump_Data {
    std::string Name;  // includes the name of the manufacturer
    std::string Hersteller;
    Brimova_PumpenTyp Typ{};
    Brimova_Nennweite Nennweite{};
    ::Energielabel Energielabel{};

    bool operator==(const Pump_Data&) const = default;
    static void Describe(ItemFields<Pump_Data>& fields);
};

// A filter for the pump catalogue. Without any criterion, no pump matches.
struct PumpenWahl {
    std::optional<std::string> Hersteller;
    std::optional<Brimova_PumpenTyp> Typ;
    std::optional<Brimova_Nennweite> Nennweite;
    std::optional<::Energielabel> Energielabel;

    bool AllFilterInactive() const { return !Hersteller && !Typ && !Nennweite && !Energielabel; }
    bool Offers(const Pump_Data& pumpe) const;
};

namespace BrimovaDaten {

// All entries. A new Heizkreispumpe gets the values of the first one.
const std::vector<Pump_Data>& PumpList();

}
