// The records of the energy check, which its screens change by messages.

#include "TestDatabase.h"
#include "data/Anlagentechnik.h"
#include "data/Bauteil.h"
#include "data/ProjektStatus.h"

namespace {

class EnergyCheckTest : public TestDatabase {
protected:
    EnergyCheckTest() { EXPECT_TRUE(DbManager::InitDBConnection()); }
    const Guid House = Guid::New();
};

}

TEST_F(EnergyCheckTest, StoresWhatTheScreensSayAndTellsThemWhatIsStored) {
    const auto status = ProjektStatus::Of(House);
    EXPECT_EQ(ProjektStatus::Of(House)->UUID, status->UUID);
    const auto stored = [] { return Ask("SELECT Dach_Bearbeitet FROM ProjektState"); };
    auto& message = MessageHandler::Dach_Bearbeitet;

    message.Raise(Sender::GUI, Status::Kritisch);
    EXPECT_EQ(stored(), "none") << "not before it is bound";
    status->SetBindings();
    status->SetBindings();
    message.Raise(Sender::Model, Status::Kritisch);
    EXPECT_EQ(stored(), "none");
    message.Raise(Sender::Object, Status::Kritisch);
    EXPECT_EQ(stored(), "2");

    // A panel that answers with another value than it was told.
    std::string told;
    const auto panel = message.Add([&](Sender sender, Status value) {
        told += std::to_string(int(value));
        if (sender == Sender::Model) message.Raise(Sender::GUI, Status::None);
    });
    status->SetValues();
    EXPECT_EQ(told, "23");
    EXPECT_EQ(stored(), "2");
    {
        const auto broken = message.Add([](Sender, Status) { throw std::runtime_error("broken panel"); });
        EXPECT_ANY_THROW(status->SetValues());
    }
    message.Raise(Sender::GUI, Status::Teilweise);
    EXPECT_EQ(stored(), "0");

    MessageHandler::RemoveAllHandlers();
    status->SetBindings();
    message.Raise(Sender::GUI, Status::Vollstaendig);
    EXPECT_EQ(stored(), "1");
    status->ResetBindings();
    message.Raise(Sender::GUI, Status::None);
    EXPECT_EQ(stored(), "1");
}

TEST_F(EnergyCheckTest, TheEnvelopeKnowsTheAgeOfTheHouse) {
    const auto envelope = Bauteil::Create(House);
    EXPECT_EQ(Ask("SELECT UWert_Dach, UWert_KellerDecke, UWert_Fenster_Doppel, Daemmung_AussenWand, isDaemmung_Dach, "
                  "Baujahr FROM Bauteil"),
              "0.24 0.3 2.7 4 none 1995");
    MessageHandler::Daemmung_Dach_Checked.Raise(Sender::GUI, true);
    EXPECT_EQ(Ask("SELECT isDaemmung_Dach FROM Bauteil"), "1");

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
        EXPECT_EQ(Record::First<Bauteil>("Haus_UUID", House)->Baujahr, year);
    }
}

TEST_F(EnergyCheckTest, ThePlantHasItsConsumption) {
    const auto plant = Anlagentechnik::Create(House);
    EXPECT_EQ(Ask("SELECT WaermeErzeuger, Auslegung, Brennstoff, Leistung_Ist, BeheizterBereich, TemperaturRegelung, "
                  "substr(WaermeErzeuger_Alter, 1, 10) FROM Anlagentechnik"),
              "0 2 1 62 1 none 1987-01-01");
    const auto installed = [] { return Ask("SELECT substr(WaermeErzeuger_Alter, 1, 10) FROM Anlagentechnik"); };
    MessageHandler::Baujahr.Raise(Sender::GUI, DateTime(2001, 2, 3));
    EXPECT_EQ(installed(), "2001-02-03");
    MessageHandler::WaermeErzeugerAlter.Raise(Sender::GUI, DateTime(2011, 2, 3));
    EXPECT_EQ(installed(), "2011-02-03");
    plant->ResetBindings();
    MessageHandler::WaermeErzeugerAlter.Raise(Sender::GUI, DateTime(2021, 2, 3));
    EXPECT_EQ(installed(), "2011-02-03");

    const auto period = Verbrauch::Create(plant->UUID);
    EXPECT_EQ(period->Periode_Bis, period->Periode_Von->PlusDays(1));
    period->Brennstoff = eBrennstoff::StueckHolz;
    period->Verbrauchswert = 12.5;
    EXPECT_EQ(period->Einheit(), "rm");
    const auto read = Record::First<Anlagentechnik>("Haus_UUID", House);
    ASSERT_EQ(read->Verbraeuche.size(), 1u);
    EXPECT_EQ(read->Verbraeuche[0]->Verbrauchswert, 12.5);
    EXPECT_EQ(read->Verbraeuche[0]->Periode_Bis, period->Periode_Bis);
    EXPECT_FALSE(plant->DeleteVerbrauch(read->Verbraeuche[0])) << "it is not in this list";
    EXPECT_TRUE(read->DeleteVerbrauch(read->Verbraeuche[0]));
    EXPECT_EQ(Ask("SELECT count(*) FROM Verbrauch"), "0");
}
