#include "reference/Typologie.h"

#include "Catalogues.h"
#include "base/DateTime.h"

namespace {

using enum Brimova_Typologie;
using enum Typologie_GebaeudeTyp;
using Texts = std::vector<std::string>;

TEST_F(Catalogues, EachRegionAndBuildingTypeHasItsTypologies) {
    const int COUNTS[11][5] = {{9, 8, 9, 7, 8}, {7, 7, 7, 3, 1},   {7, 7, 7, 3, 1}, {8, 8, 8, 3, 1},
                               {8, 8, 8, 3, 1}, {10, 9, 11, 5, 4}, {8, 8, 8, 6, 4}, {9, 11, 10, 3, 1},
                               {7, 7, 7, 3, 1}, {10, 5, 6, 8, 2},  {10, 9, 9, 4, 1}};
    for (int region = 0; region < 11; ++region)
        for (int type = 0; type < 5; ++type) {
            const auto rows = BrimovaDaten::GetTypologieArray(Brimova_Typologie(region), Typologie_GebaeudeTyp(type));
            EXPECT_EQ(rows.size(), COUNTS[region][type]) << region << " " << type;
            for (const Typologie_Data& row : rows) {
                EXPECT_LE(row.BaujahrVon, row.BaujahrBis) << row.Kategorie;
                EXPECT_FALSE(row.Bezeichnung.empty() || row.Geschosse.empty()) << row.Kategorie;
                EXPECT_EQ(row.InnenwandTypen, (Texts{"Innenwand an unbeheizten Raum", "Innenwand"}));
                for (const Texts& element :
                     {row.DachTypen, row.OGDeckeTypen, row.AussenwandTypen, row.KellerdeckeTypen})
                    EXPECT_EQ(element[0].starts_with("Beispielgebäude - "), region == 0) << row.Kategorie;
            }
        }
    EXPECT_TRUE(BrimovaDaten::GetTypologieArray(Brimova_Typologie(11), Einfamilienhaus_Freistehend).empty());
    EXPECT_TRUE(BrimovaDaten::GetTypologieArray(Deutschland, Typologie_GebaeudeTyp(5)).empty());
    // The typology of a new house.
    EXPECT_EQ(BrimovaDaten::GetTypologieArray(Deutschland, Einfamilienhaus_Freistehend).back().Kategorie, "EFH_I");
}

TEST_F(Catalogues, TypologiesAreFoundByTheirCategory) {
    const int now = DateTime::Now().Year();
    const struct {
        Brimova_Typologie region;
        Typologie_GebaeudeTyp type;
        const char* category;
        const char* age;
        int from, to;
    } CASES[] = {
        {Deutschland, Einfamilienhaus_Freistehend, "EFH_A", "bis 1918", 1900, 1918},
        {Deutschland, Einfamilienhaus_Freistehend, "EFH_I", "ab 1995", 1995, now},
        {Sachsen, Einfamilienhaus_Freistehend, "a020", "bis 1870", 1870, 1870},
        {Hamburg, Einfamilienhaus_Reihenhaus, "HH-R7", "1983-1994", 1983, 1994},
        {Mainz, sonstige_Gebaeude, "A-Fachw", "", 1900, 2000},
        {Deutschland, Einfamilienhaus_Freistehend, "efh_a", "", 0, 0},
        {Deutschland, Einfamilienhaus_Reihenhaus, "EFH_A", "", 0, 0},
    };
    for (const auto& [region, type, category, age, from, to] : CASES) {
        const Typologie_Data& row = BrimovaDaten::GetTypologie_Data(region, type, category);
        EXPECT_EQ(row.Kategorie, to ? category : "");
        EXPECT_EQ(row.Baualter, age) << category;
        EXPECT_EQ(row.BaujahrVon, from) << category;
        EXPECT_EQ(row.BaujahrBis, to) << category;
    }
}

TEST_F(Catalogues, ConstructionsKeepTheirBlanksAndCommas) {
    const Typologie_Data& old = BrimovaDaten::GetTypologie_Data(Oesterreich, Einfamilienhaus_Freistehend, "E18");
    ASSERT_EQ(old.KellerdeckeTypen.size(), 5);
    EXPECT_EQ(old.KellerdeckeTypen[1], "preußische Kappendecke, gemauert, mit Sandschüttung, ");
    EXPECT_EQ(old.KellerdeckeWerte, (Texts{"1,07", "1,07", "1,07"}));
    const Typologie_Data& flat = BrimovaDaten::GetTypologie_Data(Bayern, kleines_Mehrfamilienhaus, "M68");
    EXPECT_EQ(flat.DachTypen, Texts{"entfällt"});
    EXPECT_EQ(flat.DachWerte, Texts());
}

}
