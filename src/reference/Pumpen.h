#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

// A line of the pump catalogue. Circuits and heat generators copy it into their pump.
struct Pump_Data {
    std::string Name;  // with the maker's
    std::string Hersteller;
    Brimova_PumpenTyp Typ{};
    Brimova_Nennweite Nennweite{};
    ::Energielabel Energielabel{};

    bool operator==(const Pump_Data&) const = default;
    static void Describe(ItemFields<Pump_Data>& fields);
};

// What is asked of a pump. While nothing is, none is on offer.
struct PumpenWahl {
    std::optional<std::string> Hersteller;
    std::optional<Brimova_PumpenTyp> Typ;
    std::optional<Brimova_Nennweite> Nennweite;
    std::optional<::Energielabel> Energielabel;

    bool AllFilterInactive() const { return !Hersteller && !Typ && !Nennweite && !Energielabel; }
    bool Offers(const Pump_Data& pumpe) const;
};

namespace BrimovaDaten {

// A new pump is the first one.
const std::vector<Pump_Data>& PumpList();

}
