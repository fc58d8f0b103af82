#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/EnumClasses.h"

template <class Item>
struct ItemFields;

// Typical buildings of a region and an age class. A house stores region, building type and category of its own.
struct Typologie_Data {
    Brimova_Typologie Typologie{};
    Typologie_GebaeudeTyp Gebaeudetyp{};
    std::string Kategorie;  // "EFH_I"
    std::string Bezeichnung, English;
    std::string Baualter;  // "ab 1995"
    int BaujahrVon = 0, BaujahrBis = 0;
    bool Covers(int baujahr) const { return BaujahrVon <= baujahr && baujahr <= BaujahrBis; }
    std::string Geschosse;  // "1-2,5"
    // Constructions and their U-values. There can be fewer values than constructions.
    std::vector<std::string> DachTypen, DachWerte;
    std::vector<std::string> OGDeckeTypen, OGDeckeWerte;
    std::vector<std::string> AussenwandTypen, AussenwandWerte;
    std::vector<std::string> InnenwandTypen, InnenwandWerte;
    std::vector<std::string> KellerdeckeTypen, KellerdeckeWerte;

    static void Describe(ItemFields<Typologie_Data>& fields);
    void Complete();  // years that are open at one end
};

namespace BrimovaDaten {

// Of a new house: the youngest of Germany's detached ones.
inline constexpr const char* NEW_KATEGORIE = "EFH_I";
inline constexpr int NEW_BAUJAHR = 2016;

// The lines of a region and building type.
std::span<const Typologie_Data> GetTypologieArray(Brimova_Typologie typologie, Typologie_GebaeudeTyp gebaeudetyp);
// The line with this category; an empty one if there is none. Two lines share theirs: then the year decides.
const Typologie_Data& GetTypologie_Data(Brimova_Typologie typologie, Typologie_GebaeudeTyp gebaeudetyp,
                                        std::string_view kategorie, int baujahr = 0);

}
