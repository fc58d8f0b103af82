#include "reference/Typologie.h"

#include <ranges>

#include "base/DateTime.h"
#include "reference/ReadTable.h"

void Typologie_Data::Describe(ItemFields<Typologie_Data>& fields) {
    fields.Property("Typologie", &Typologie_Data::Typologie);
    fields.Property("Gebaeudetyp", &Typologie_Data::Gebaeudetyp);
    fields.Property("Kategorie", &Typologie_Data::Kategorie);
    fields.Property("Bezeichnung", &Typologie_Data::Bezeichnung);
    fields.Property("English", &Typologie_Data::English);
    fields.Property("Baualter", &Typologie_Data::Baualter);
    fields.Property("BaujahrVon", &Typologie_Data::BaujahrVon);
    fields.Property("BaujahrBis", &Typologie_Data::BaujahrBis);
    fields.Property("Geschosse", &Typologie_Data::Geschosse);

    // Lists of constructions are separated by "|", as their texts contain commas. Blanks at the ends of texts are kept.
    const auto texts = [&](const char* name, std::vector<std::string> Typologie_Data::*list) {
        fields.All.push_back({name, [list](Typologie_Data& row, std::string_view text, const Object*) {
                                  (row.*list).clear();
                                  for (const auto part : std::views::split(text, '|'))
                                      (row.*list).emplace_back(part.begin(), part.end());
                                  return true;
                              }});
    };
    texts("DachTypen", &Typologie_Data::DachTypen);
    texts("DachWerte", &Typologie_Data::DachWerte);
    texts("OGDeckeTypen", &Typologie_Data::OGDeckeTypen);
    texts("OGDeckeWerte", &Typologie_Data::OGDeckeWerte);
    texts("AussenwandTypen", &Typologie_Data::AussenwandTypen);
    texts("AussenwandWerte", &Typologie_Data::AussenwandWerte);
    texts("InnenwandTypen", &Typologie_Data::InnenwandTypen);
    texts("InnenwandWerte", &Typologie_Data::InnenwandWerte);
    texts("KellerdeckeTypen", &Typologie_Data::KellerdeckeTypen);
    texts("KellerdeckeWerte", &Typologie_Data::KellerdeckeWerte);
}

void Typologie_Data::Complete() {
    if (!BaujahrVon) BaujahrVon = 1900;
    if (!BaujahrBis) BaujahrBis = DateTime::Now().Year();
    BaujahrVon = std::min(BaujahrVon, BaujahrBis);  // for an entry such as "bis 1870"
}

I18n_String Typologie_Data::Alter() const {
    for (const auto& [german, english] : {std::pair("ab ", "from "), {"seit ", "since "}, {"bis ", "until "}})
        if (Baualter.starts_with(german)) return {Baualter, english + Baualter.substr(std::string(german).size())};
    return Baualter;
}

std::string Typologie_Data::Altersklasse() const { return Alter().Text() + " (" + Kategorie + ")"; }

namespace BrimovaDaten {

std::span<const Typologie_Data> GetTypologieArray(Brimova_Typologie typologie, Typologie_GebaeudeTyp gebaeudetyp) {
    // The file is sorted by the two enumerations.
    return std::ranges::equal_range(
        ReadTable<Typologie_Data>("reference/typologie"), std::pair(typologie, gebaeudetyp), {},
        [](const Typologie_Data& row) { return std::pair(row.Typologie, row.Gebaeudetyp); });
}

const Typologie_Data& GetTypologie_Data(Brimova_Typologie typologie, Typologie_GebaeudeTyp gebaeudetyp,
                                        std::string_view kategorie, int baujahr) {
    static const Typologie_Data NONE;
    const Typologie_Data* found = &NONE;
    for (const Typologie_Data& row : GetTypologieArray(typologie, gebaeudetyp))
        if (row.Kategorie == kategorie && (found == &NONE || row.Covers(baujahr))) found = &row;
    return *found;
}

}
