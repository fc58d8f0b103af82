// Envelope, heating plant and consumption of a house in the energy check.

#include "EnergyTest.h"
#include "calc/BedarfVorgang.h"
#include "energy/TavunCalc.h"

TEST_F(EnergyTest, TheEnvelopeKnowsTheAgeOfTheHouse) {
    Bauteil& envelope = House->Bauteil();
    constexpr struct {
        int year;
        HausTypologie typology;
    } YEARS[] = {{0, HausTypologie::b1900},    {1918, HausTypologie::b1900}, {1919, HausTypologie::b1919},
                 {1948, HausTypologie::b1919}, {1949, HausTypologie::b1949}, {1994, HausTypologie::b1984},
                 {1995, HausTypologie::b1995}, {2030, HausTypologie::b1995}};
    for (const auto& [year, typology] : YEARS) {
        envelope.Baujahr = year;
        EXPECT_EQ(*envelope.Typologie, typology) << year;
    }
    EXPECT_EQ(envelope.Offers(envelope.Baujahr).back(), "1850");

    constexpr std::pair<const char*, int> STORED[] = {{"3", 1958}, {"7", 1995}, {"1975", 1975}, {"NULL", 1900}};
    for (const auto& [value, year] : STORED) {
        DbManager::Connection().Execute(std::string("UPDATE Bauteil SET Baujahr = ") + value);
        EXPECT_EQ(Energiehaus::Open(*Project)->Bauteil().Baujahr, year);
    }
}

TEST_F(EnergyTest, ChoosingAnAgeClassSetsItsUValues) {
    const char* const U_VALUES =
        "SELECT Baujahr, UWert_Dach, UWert_ObersteGeschossDecke, UWert_AussenWand, UWert_KellerDecke, "
        "UWert_Fenster_Einfach, UWert_Fenster_Doppel, UWert_Fenster_Waermeschutz FROM Bauteil";
    EXPECT_EQ(Ask(U_VALUES), "1995 0.24 0.24 0.24 0.3 5 2.7 1.3") << "a new house";
    Bauteil& envelope = House->Bauteil();
    const struct {
        const char *name, *value, *uValues;
    } STEPS[] = {{"Baujahr", "1950", "1950 0.24 0.24 0.24 0.3 5 2.7 1.3"},
                 {"Typologie", "b1949", "1950 0.24 0.24 0.24 0.3 5 2.7 1.3"},  // already the class of 1950
                 {"Typologie", "b1979", "1979 0.5 0.4 0.8 0.8 5 2.7 1.3"},
                 {"UWert_Fenster_Doppel", "2", "1979 0.5 0.4 0.8 0.8 5 2 1.3"},
                 {"Typologie", "b1900", "1900 2.6 1 1.7 1.2 5 2.7 1.3"}};
    for (const auto& [name, value, uValues] : STEPS) {
        envelope.FindValue(name).Enter(value);
        EXPECT_EQ(Ask(U_VALUES), uValues);
    }
    envelope.StepBaujahr(false);
    EXPECT_EQ(*envelope.Baujahr, 1900) << "there is no older class";
    envelope.StepBaujahr(true);
    EXPECT_EQ(Ask(U_VALUES), "1919 2.6 1 1.7 1.2 5 2.7 1.3");
    EXPECT_EQ(Text(*Reopened()), Text(*House));
}

TEST_F(EnergyTest, ThePlantStaysPossible) {
    Anlagentechnik& plant = House->Anlage();
    const auto text = [&] {
        return plant.WaermeErzeuger.Text() + " " + plant.Brennstoff.Text() + " " + plant.TemperaturAuslegung.Text();
    };
    const struct {
        const char *name, *value, *plant;
    } CASES[] = {
        {"WaermeUebergabe", "Fussboden", "Standard_Kessel Erdgas_E elektronische_Regeleinrichtung"},
        {"WaermeErzeuger", "Brennwert_Kessel", "Brennwert_Kessel Erdgas_E elektronische_Regeleinrichtung"},
        {"WaermeErzeuger", "Luft_Wasser_Waermepumpe",
         "Luft_Wasser_Waermepumpe StromMix elektronische_Regeleinrichtung"},
        {"WaermeUebergabe", "Dezentral", "Elektro_Direktheizung StromMix elektronische_Regeleinrichtung"},
        {"WaermeErzeuger", "e1985_1994_Oel_Einzelofen",
         "e1985_1994_Oel_Einzelofen Heizoel elektronische_Regeleinrichtung"},
        {"WaermeUebergabe", "Zentral", "Standard_Kessel Heizoel Thermostatventil_Auslegungsproportionalbereich_2K"},
    };
    for (const auto& [name, value, expected] : CASES) {
        plant.FindValue(name).Enter(value);
        EXPECT_EQ(text(), expected);
        const auto fuels = plant.Offers(plant.Brennstoff);
        EXPECT_NE(std::ranges::find(fuels, plant.Brennstoff.Text()), fuels.end());
        EXPECT_EQ(Text(*Reopened()), Text(*House));
    }
    EXPECT_EQ(plant.Offers(plant.TemperaturAuslegung).size(), 13u);
    EXPECT_EQ(plant.Offers(plant.WaermeErzeuger).size(), 49u);
    EXPECT_EQ(plant.Offers(plant.Erzeugerjahr).back(), "1949");
    plant.Erzeugerjahr = 1949;
    EXPECT_EQ(plant.WaermeErzeuger_Alter, DateTime(1949, 1, 1));
}

TEST_F(EnergyTest, DaysAreTheSameInAnotherTimeZone) {
    struct Zone {
        explicit Zone(const char* name) { Set(name); }
        ~Zone() { Set("UTC"); }
        static void Set(const char* name) {
            setenv("TZ", name, 1);
            tzset();
        }
    };
    const Zone zone("Europe/Berlin");
    House->Anlage().Erzeugerjahr = 2004;
    Verbrauch::Create(House->Anlage()).Periode_Von = DateTime(2020, 7, 1);
    Zone::Set("America/New_York");
    const auto house = Reopened();
    EXPECT_EQ(house->Anlage().Erzeugerjahr, 2004);
    EXPECT_EQ(house->Anlage().Verbraeuche.front().Periode_Von, DateTime(2020, 7, 1));
}

TEST_F(EnergyTest, PeriodsOfConsumptionFollowEachOther) {
    Verbrauch& first = Verbrauch::Create(House->Anlage());
    EXPECT_EQ(first.Periode_Bis, first.Periode_Von->PlusDays(1));
    EXPECT_EQ(Ask("SELECT count(*) FROM Verbrauch WHERE Brennstoff IS NULL AND Verbrauchswert IS NULL"), "1");
    first.Brennstoff = eBrennstoff::StueckHolz;
    first.Verbrauchswert = 12.5;
    first.Periode_Bis = DateTime(2020, 12, 31);
    EXPECT_EQ(first.Einheit(), "rm");
    const Verbrauch& next = Verbrauch::CreateNext(first);
    EXPECT_EQ(next.Brennstoff, eBrennstoff::StueckHolz);
    EXPECT_EQ(next.Verbrauchswert, 12.5);
    EXPECT_EQ(next.Periode_Von, DateTime(2021, 1, 1));
    EXPECT_EQ(next.Periode_Bis, DateTime(2021, 1, 2));
    EXPECT_EQ(Text(*Reopened()), Text(*House));
}

TEST_F(EnergyTest, TheCalculationGetsTheHouseThatWasEntered) {
    House->Form = HouseTypes::R_House;
    House->Wandlaenge['A'] = 12;
    House->Wandlaenge['B'] = 9;
    House->Etagenzahl = 2;
    House->Anlage().WaermeErzeuger = eWaermeerzeuger::Luft_Wasser_Waermepumpe;
    const struct {
        Dachtypen roof;
        bool roofHeated, cellarHeated;
        double area;  // m², calculated by hand
    } CASES[] = {{Dachtypen::Satteldach, false, false, 186.62},
                 {Dachtypen::Satteldach, true, false, 255.11},
                 {Dachtypen::Satteldach, true, true, 341.51},
                 {Dachtypen::Flachdach, true, true, 273.02}};
    for (const auto& [roof, roofHeated, cellarHeated, area] : CASES) {
        House->DachForm = roof;
        House->Dach().Beheizt = roofHeated;
        House->KellerBeheizt = cellarHeated;
        Tavun::Bedarf::Berechnung::CVorgang run;
        run.Data = TavunCalc::Request(*House);
        EXPECT_EQ(run.Data->Building->StoreyCount, 2);
        const auto result = run.BerechneErgebnis();
        EXPECT_NEAR(result.UseableFloorArea, area, 0.005);
        EXPECT_GT(result.PrimaryEnergyDemand, result.UltimateEnergyDemand);
    }
}

TEST_F(EnergyTest, TheCalculationGetsTheMeasuredConsumption) {
    using Tavun::Data::Gebauede::CHeatingData;
    Anlagentechnik& plant = House->Anlage();
    plant.Leistung_Ist = 0;
    plant.Erzeugerjahr = 1990;
    House->Bauteil().Baujahr = 1980;
    auto request = TavunCalc::Request(*House);
    EXPECT_NEAR(request.HeatingDevice->NominalPower, std::pow(request.Building->UseableFloorArea, 0.6) + 1.2, 1e-9);
    EXPECT_EQ(request.HeatingDevice->Consumption, 3000);
    House->Bauteil().Baujahr = 2000;
    Verbrauch::Create(plant).Verbrauchswert = 1500;
    request = TavunCalc::Request(*House);
    EXPECT_EQ(request.HeatingDevice->YearOfConstruction, 2000);
    EXPECT_EQ(request.HeatingDevice->Consumption, 1500);

    plant.Warmwassererzeugung_ueber_Solar = true;
    const auto hotWater = [&](eWaermeerzeugerWarmwasser from) {
        plant.WaermeErzeugerWasser = from;
        const auto water = *TavunCalc::Request(*House).WaterData;
        return std::pair(water.HasSolarSupport, water.HasCirculation);
    };
    EXPECT_EQ(hotWater(eWaermeerzeugerWarmwasser::Zentral_UberHeizung), std::pair(true, true));
    EXPECT_EQ(hotWater(eWaermeerzeugerWarmwasser::Zentral_DirektBeheizterSpeicher), std::pair(false, true));
    EXPECT_EQ(hotWater(eWaermeerzeugerWarmwasser::Dezentral), std::pair(false, false));
    EXPECT_TRUE(TavunCalc::Request(*House).HeatingDevice->IsCentral)
        << "hot water on the spot says nothing about the heating";

    EXPECT_EQ(TavunCalc::GetSourceType(eBrennstoff::Heizwerk_Fossil), CHeatingData::SourceType::Geothermal);
    EXPECT_EQ(TavunCalc::GetStateType(eBrennstoff::HolzPellets), CHeatingData::StateType::Pellets);

    std::ostringstream results;
    TavunCalc::Calc(*House, results);
    EXPECT_NE(results.str().find("\nPrimaryEnergyDemand:\n"), std::string::npos);
    EXPECT_EQ(results.str().find("nan"), std::string::npos) << results.str();
}
