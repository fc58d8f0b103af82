#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

#include "House.h"
#include "calc/CGebaeude.h"
#include "support/TemporaryFolder.h"

using namespace Tavun::Bedarf::Gebaeude;
using Tavun::Data::Gebauede::CInsulationData;

namespace {

TEST(Building, HasTheGeometryOfAStandardHouse) {
    using enum EAusrichtung;
    House house;
    const auto detached = *house.Measured().Building->Geometrie;
    EXPECT_EQ(detached.LaengeA(), 12.000000178813933);
    EXPECT_EQ(detached.LaengeB(), 9);
    EXPECT_EQ(detached.VolumenBeheizt(), 583.2000102996826);
    EXPECT_EQ(detached.NutzflaecheEnEV(), 186.6239991245269);
    EXPECT_EQ(detached.HuellflaecheAW(Keine), 235.20000613331797);
    EXPECT_EQ(detached.HuellflaecheDach(Keine), 0);
    EXPECT_EQ(detached.HuellflaecheOGD(), 108.0000016093254);
    EXPECT_EQ(detached.FensterflaecheAW(Keine), 23.327999890565863);

    // Which gables are outside walls depends on the location in a row of houses. The windows of the four sides add up
    // to all windows.
    const struct {
        int location;
        bool east, west;
    } ROWS[] = {{1, true, true}, {2, false, true}, {3, false, false}, {0, true, true}};
    house.Request.Building->BasementIsHeated = true;
    for (const auto& [location, east, west] : ROWS) {
        house.Request.Building->LocationType = location;
        const auto geometry = *house.Measured().Building->Geometrie;
        EXPECT_EQ(geometry.HuellflaecheAW(Ost) > 0, east) << location;
        EXPECT_EQ(geometry.HuellflaecheAW(West) > 0, west) << location;
        double windows = 0;
        for (const auto side : {Nord, Ost, Sued, West}) windows += geometry.FensterflaecheAW(side);
        EXPECT_DOUBLE_EQ(windows, geometry.FensterflaecheAW(Keine)) << location;
    }

    // A heated roof storey replaces a part of the top floor ceiling. Of a flat roof, only the edge counts as roof area.
    house.Request.Building->LocationType = 1;
    house.Request.Building->RoofAreaIsHeated = true;
    const auto heated = *house.Measured().Building->Geometrie;
    EXPECT_NEAR(heated.BreiteOGD(), 9 - 2 * 2.7 - 0.1, 1e-6);
    EXPECT_NEAR(heated.HuellflaecheDach(Nord), 12 * 2.7 * std::sqrt(2), 1e-5);
    house.Request.Building->RoofAreaExists = false;
    const auto flat = *house.Measured().Building->Geometrie;
    EXPECT_NEAR(flat.HuellflaecheDach(Keine), 0.2 * 2 * (12 + 9), 1e-5);
    EXPECT_EQ(flat.FensterflaecheDach(Keine), 0);
}

TEST(Building, IsInsulatedAsInItsTime) {
    using enum EHuellflaechentyp;
    using enum EBauweise;
    const struct {
        int year;
        EHuellflaechentyp element;
        EBauweise construction;
        std::vector<CInsulationData> layers;
        double U;
    } ELEMENTS[] = {
        {0, Wand, massiv, {}, 1.7},
        {1918, Dach, Holz, {}, 2.6},
        {1919, Dach, Holz, {}, 1.4},
        {1957, Boden, massiv, {}, 1.5},
        {1968, Boden, massiv, {}, 1},
        {1968, Wand, Holz, {}, 1.4},
        {1969, Wand, Holz, {}, 0.6},
        {1983, OGD, Holz, {}, 0.4},
        {1994, Wand, massiv, {}, 0.6},
        {1995, Wand, massiv, {}, 0.5},
        {2150, Wand, massiv, {}, 0.5},
        {1960, Wand, Keine, {}, 0},
        {1960, Wand, massiv, {{.Type = 2}}, 0.23728813559322035},
        {1960, Wand, massiv, {{.Type = 0}, {.Thickness = 1, .Type = -1}}, 1.4},
        {1960, Wand, massiv, {{.Thickness = 0.1, .Type = 3}}, 1 / (1 / 1.4 + 0.1 / 0.04)},
        {1960, Dach, massiv, {{.Type = 1}, {.Type = 3}}, 1 / (1 / 2.1 + (0.1 / 0.04 + 1.33 * 0.2 / 0.04))},
    };
    for (const auto& [year, element, construction, layers, U] : ELEMENTS) {
        Tavun::UWerte::CUWerte values;
        values.Baujahr = year;
        EXPECT_DOUBLE_EQ(values.UWert(element, construction, layers), U) << year;
    }

    Tavun::UWerte::CUWerte other;
    other.AltersklassenGeb[0] = 1930;
    other.Typologie[1].UWert[0] = 3;
    other.Baujahr = 1930;
    EXPECT_EQ(other.UWert(Dach, Holz), 3);
}

TEST(Building, IsRatedByItsEnergy) {
    const struct {
        double energy;
        int primary, final, coarse;
    } RATINGS[] = {{72, 1, 1, 1},  {80, 1, 2, 1},  {100, 2, 3, 1}, {181.8, 4, 4, 2},
                   {182, 4, 5, 3}, {400, 8, 9, 3}, {401, 9, 9, 3}, {NAN, 9, 9, 3}};
    for (const auto& [energy, primary, final, coarse] : RATINGS) {
        EXPECT_EQ(CGebaeude::BewertungDena(energy), primary) << energy;
        EXPECT_EQ(CGebaeude::BewertungDena2(energy), final) << energy;
        EXPECT_EQ(CGebaeude::Bewertung1(energy), coarse) << energy;
    }
}

TEST(Building, TakesPlaceAndSunFromAClimateFile) {
    const TemporaryFolder folder;
    const auto file = folder / "climate";
    std::ofstream(file) << "10115\tBerlin\tx\t3500\t200\tx\tx\t280\t160\t105\t230\n"
                           "80331\tMünchen\tx\t3800,5\t220\tx\tx\t300,5\t170\t110\t240\r\n"
                           "99999\tNirgends\tx\t3500\n";
    Tavun::Klima::CKlima climate;
    EXPECT_TRUE(climate.LadeKlimaDaten("80331", file));
    EXPECT_EQ(climate.Ort, "München");
    EXPECT_EQ(climate.SolarSued, 300.5);
    EXPECT_EQ(climate.Strahlungsintensitaet(EAusrichtung::West), 170);
    EXPECT_EQ(climate.SolarHorizontal, 240);
    EXPECT_EQ(climate.Gradtage, 2900);
    EXPECT_EQ(climate.TageHeizperiode, 185);

    EXPECT_FALSE(climate.LadeKlimaDaten("20095", file));
    EXPECT_EQ(climate.Ort, "München");
    EXPECT_ANY_THROW(climate.LadeKlimaDaten("99999", file));
    std::filesystem::remove(file);
    EXPECT_ANY_THROW(climate.LadeKlimaDaten("80331", file));
}

TEST(Building, LoadsTheInsulationOfAStorey) {
    House house;
    house.Request.Arrays = {
        {"ST_3_OU_ITY", {"2", " 1 "}}, {"ST_3_OU_ITH", {"0.12", "0"}}, {"ST_3_OU_IUV", {"0.3", "1E-1"}}};
    auto& storey = *house.Request.BuildingStoreyGround;
    storey.InsulationCeilling = storey.InsulationFloor = {{.Type = 1}};
    storey.loadInsulationData(house.Request, "3");
    ASSERT_EQ(storey.InsulationWall.size(), 2u);
    EXPECT_EQ(storey.InsulationWall[0].Thickness, 0.12);
    EXPECT_EQ(storey.InsulationWall[1].Type, 1);
    EXPECT_TRUE(storey.InsulationCeilling.empty());
    EXPECT_TRUE(storey.InsulationFloor.empty());
}

TEST(Settings, AreReadInSeveralWays) {
    Tavun::Config config;
    EXPECT_EQ(config.Values.size(), 71u);
    EXPECT_EQ(std::get<int>(config.Values["MailSmtpPort"]), 25);
    config.Values["half"] = 10.5;
    config.Values["text"] = "2.5";
    config.Values["word"] = "much";
    EXPECT_EQ(config.Number("text"), 2.5);
    EXPECT_EQ(config.Number("RequireKey"), 1);
    EXPECT_EQ(config.Number("none"), 0);
    EXPECT_ANY_THROW(config.Number("word"));
    EXPECT_EQ(config.WholeNumber("half"), 10);
    EXPECT_EQ(config.WholeNumber("Heizwert_Heizoel"), 10);
    EXPECT_EQ(config.Text("Klimadaten_Port", "80"), "82");
    EXPECT_EQ(config.Text("none", "80"), "80");
    EXPECT_ANY_THROW(config.Exactly<double>("Klimadaten_Port"));
    EXPECT_ANY_THROW(config.Exactly<double>("none"));

    using Heating = Tavun::Data::Gebauede::CHeatingData;
    EXPECT_EQ(Heating{.Source = Heating::SourceType::WoodPellets}.GetCo2Factor(config), 0.045);
    EXPECT_EQ(Heating{.Source = Heating::SourceType::Coal}.GetCo2Factor(config), 0);
}

}
