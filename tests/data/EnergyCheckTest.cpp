// The records of the energy check.

#include "TestDatabase.h"
#include "data/Anlagentechnik.h"
#include "data/Bauteil.h"
#include "data/Verbrauch.h"

namespace {

class EnergyCheckTest : public TestDatabase {
protected:
    EnergyCheckTest() { EXPECT_TRUE(DbManager::InitDBConnection()); }
    const Guid House = Guid::New();
};

}

TEST_F(EnergyCheckTest, TheEnvelopeKnowsTheAgeOfTheHouse) {
    const auto envelope = Bauteil::Create(House);
    EXPECT_EQ(Ask("SELECT UWert_Dach, UWert_KellerDecke, UWert_Fenster_Doppel, Daemmung_AussenWand, isDaemmung_Dach, "
                  "Baujahr FROM Bauteil"),
              "0.24 0.3 2.7 4 none 1995");
    constexpr struct {
        int year;
        HausTypologie typology;
    } YEARS[] = {{0, HausTypologie::b1900},    {1918, HausTypologie::b1900}, {1919, HausTypologie::b1919},
                 {1948, HausTypologie::b1919}, {1949, HausTypologie::b1949}, {1994, HausTypologie::b1984},
                 {1995, HausTypologie::b1995}, {2030, HausTypologie::b1995}};
    for (const auto& [year, typology] : YEARS) EXPECT_EQ(Bauteil::GetTypologieFromBaujahr(year), typology) << year;

    EXPECT_EQ(Bauteil::GetBaujahrFromTypologie(HausTypologie::b1958), 1958);
    for (int none : {-1, 8}) EXPECT_EQ(Bauteil::GetBaujahrFromTypologie(HausTypologie(none)), 1995) << none;

    constexpr std::pair<const char*, int> STORED[] = {{"3", 1958}, {"7", 1995}, {"1975", 1975}, {"NULL", 1900}};
    for (const auto& [value, year] : STORED) {
        DbManager::Connection().Execute(std::string("UPDATE Bauteil SET Baujahr = ") + value);
        EXPECT_EQ(Record::First<Bauteil>("Haus_UUID", ToDb(House))->Baujahr, year);
    }
}

TEST_F(EnergyCheckTest, ThePlantHasItsConsumption) {
    const auto plant = Anlagentechnik::Create(House);
    EXPECT_EQ(Ask("SELECT WaermeErzeuger, Auslegung, Brennstoff, Leistung_Ist, BeheizterBereich, TemperaturRegelung, "
                  "substr(WaermeErzeuger_Alter, 1, 10) FROM Anlagentechnik"),
              "0 2 1 62 1 none 1987-01-01");
    const auto period = Verbrauch::Create(*plant);
    EXPECT_EQ(period->Periode_Bis, period->Periode_Von->PlusDays(1));
    period->Brennstoff = eBrennstoff::StueckHolz;
    period->Verbrauchswert = 12.5;
    EXPECT_EQ(period->Einheit(), "rm");
    const auto read = Record::First<Anlagentechnik>("Haus_UUID", ToDb(House));
    Record::LoadBelow<Verbrauch>(*read);
    ASSERT_EQ(read->Verbraeuche.size(), 1u);
    EXPECT_EQ(read->Verbraeuche[0].Verbrauchswert, 12.5);
    EXPECT_EQ(read->Verbraeuche[0].Periode_Bis, period->Periode_Bis);
    read->Delete();
    EXPECT_EQ(Ask("SELECT count(*) FROM Verbrauch"), "0");
}
