#include "reference/WaermeErzeuger.h"

#include "Catalogues.h"

namespace {

using enum eWaermeerzeuger;
using enum eBrennstoff;
using Fuels = std::vector<eBrennstoff>;

TEST_F(Catalogues, EachHeatGeneratorHasItsEntry) {
    const auto& all = BrimovaDaten::ErzeugerDaten();
    ASSERT_EQ(all.size(), 70);
    for (const WaermeErzeuger& row : all) {
        EXPECT_EQ(&BrimovaDaten::GetWaermeerzeugerByErzeuger(row.Erzeuger), &row);
        EXPECT_EQ(row.Dezentral, row.Erzeuger >= Elektro_Direktheizung) << int(row.Erzeuger);
        EXPECT_FALSE(row.Brennstoffe.empty()) << int(row.Erzeuger);
    }
    EXPECT_TRUE(BrimovaDaten::GetWaermeerzeugerByErzeuger(eWaermeerzeuger(70)).Brennstoffe.empty());
}

TEST_F(Catalogues, CentralGeneratorsAreChosenByTypeAndAge) {
    // Counts by type for the age classes EnEV, alt, ganz_alt and Museum.
    const int COUNTS[7][4] = {{3, 1, 1, 0}, {3, 5, 4, 0}, {1, 4, 5, 5}, {3, 0, 4, 2},
                              {1, 0, 3, 0}, {1, 0, 0, 0}, {1, 0, 2, 0}};
    for (int type = 0; type < 7; ++type)
        for (int age = 0; age < 4; ++age)
            EXPECT_EQ(BrimovaDaten::ZentraleErzeuger(ErzeugerTyp(type), ErzeugerAlter(age)).size(), COUNTS[type][age])
                << type << " " << age;
    EXPECT_EQ(BrimovaDaten::ZentraleErzeuger(ErzeugerTyp::Niedertemperatur, ErzeugerAlter::ganz_alt),
              (std::vector{vor_1987_NT_Geblaesekessel_Brennertausch, vor_1987_NT_Geblaesekessel,
                           vor_1987_Umlaufwasserheizer, ESC_vor_1987_Vorratswasserheizer}));
}

TEST_F(Catalogues, EachGeneratorHasItsFuels) {
    const Fuels gases = {Erdgas_E, Erdgas_LL, Stadtgas, FluessigGas};
    const struct {
        eWaermeerzeuger generator;
        Fuels fuels;
    } CASES[] = {
        {Brennwert_Kessel, {Heizoel, Erdgas_E, Erdgas_LL, Stadtgas, FluessigGas}},
        {e1987_1994_Umlaufwasserheizer, gases},
        {vor_1978_Feststoffkessel, {Steinkohle, Koks, Braunkohle, StueckHolz, HolzHackschnitzel, HolzPellets}},
        {Luft_Wasser_Waermepumpe, {StromMix, StromMix_Sondertarif}},
        {Elektro_Direktheizung, {StromMix, StromMix_Sondertarif, StromMix_Nachtstrom}},
        {ESC_bis_1994_Holz_Einzelofen, {StueckHolz, HolzHackschnitzel, HolzPellets}},
        {bis_1984_Gas_Einzelofen_Aussenwand, gases},
    };
    for (const auto& [generator, fuels] : CASES)
        EXPECT_EQ(BrimovaDaten::GetWaermeerzeugerByErzeuger(generator).Brennstoffe, fuels) << int(generator);
    // Old boilers for solid fuels are listed with all fuels that burn, even oil and gas.
    EXPECT_EQ(BrimovaDaten::GetWaermeerzeugerByErzeuger(e1978_1986_Feststoffkessel).Brennstoffe.size(), 11);
}

}
