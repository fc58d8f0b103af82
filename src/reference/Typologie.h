#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/EnumClasses.h"
#include "base/I18n.h"

template <class Item>
struct ItemFields;

// An entry of the catalogue of typical buildings: one age class of a building type in a region. A Haus stores
// Typologie, Gebaeudetyp and Kategorie, which identify the entry.
struct Typologie_Data {
    Brimova_Typologie Typologie{};
    Typologie_GebaeudeTyp Gebaeudetyp{};
    std::string Kategorie;  // such as "EFH_I"
    std::string Bezeichnung, English;
    std::string Baualter;              // such as "ab 1995"
    I18n_String Alter() const;         // "ab 1995", "from 1995"
    std::string Altersklasse() const;  // "ab 1995 (EFH_I)", in the language of the app
    int BaujahrVon = 0, BaujahrBis = 0;
    bool Covers(int baujahr) const { return BaujahrVon <= baujahr && baujahr <= BaujahrBis; }
    std::string Geschosse;  // number of storeys, such as "1-2,5"
    // The constructions of each building element, with their U-values in W/(m²K). There can be fewer values than
    // constructions.
    std::vector<std::string> DachTypen, DachWerte;
    std::vector<std::string> OGDeckeTypen, OGDeckeWerte;
    std::vector<std::string> AussenwandTypen, AussenwandWerte;
    std::vector<std::string> InnenwandTypen, InnenwandWerte;
    std::vector<std::string> KellerdeckeTypen, KellerdeckeWerte;

    static void Describe(ItemFields<Typologie_Data>& fields);
    void Complete();  // fills in BaujahrVon or BaujahrBis if the period is open at that end
};

namespace BrimovaDaten {

// Defaults for a new house. The category is the latest age class of detached houses in Germany.
inline constexpr const char* NEW_KATEGORIE = "EFH_I";
inline constexpr int NEW_BAUJAHR = 2016;

// All entries for a region and building type.
std::span<const Typologie_Data> GetTypologieArray(Brimova_Typologie typologie, Typologie_GebaeudeTyp gebaeudetyp);
// The entry with this category, or an empty entry. Where two entries have the same category, the year decides.
const Typologie_Data& GetTypologie_Data(Brimova_Typologie typologie, Typologie_GebaeudeTyp gebaeudetyp,
                                        std::string_view kategorie, int baujahr = 0);

}
