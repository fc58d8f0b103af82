#include "data/Record.h"

#include "TestDatabase.h"
#include "core/MainManager.h"
#include "data/Adresse.h"
#include "data/Transaction.h"

namespace {

class RecordTest : public TestDatabase {
protected:
    RecordTest() {
        EXPECT_TRUE(DbManager::InitDBConnection());
        Project->Insert();
        DataManager::Current_Projekt = Project;
        Address = Adresse::Create(Project->UUID, AdressTyp::Planer);
        Forget();
    }

    // Stamps count seconds: with old ones each change shows.
    void Forget() {
        for (const char* table : {"Projekt", "Adresse"})
            DbManager::Connection().Execute(std::string("UPDATE ") + table + " SET StampEdit = 'old'");
        Project->StampEdit = {};
    }
    // Which rows have been marked as edited since: "A" address, "P" project.
    std::string Edited() {
        std::string rows;
        if (Ask("SELECT StampEdit FROM Adresse") != "old") rows += "A";
        if (Ask("SELECT StampEdit FROM Projekt") != "old") rows += "P";
        Forget();
        return rows;
    }

    std::shared_ptr<Projekt> Project = std::make_shared<Projekt>();
    std::shared_ptr<Adresse> Address;
};

// A wall's row has a column of nearly every type.
class Probe : public Record {
public:
    Probe() : Record("Wand") {}
    Column<Guid> Geschoss_UUID{*this, "Geschoss_UUID"};
    Column<SerializableGuid> Raum_UUID{*this, "Raum_UUID"};
    Column<int> SortNum{*this, "SortNum", &Probe::Changed, 7};
    Column<WandTypen> WandTyp{*this, "WandTyp"};
    Column<SerializableDecimal> Wandlaenge{*this, "Wandlaenge"};
    Column<bool> IsBeheizt{*this, "IsBeheizt"};
    Column<Decimal> PositionX{*this, "PositionX"};
    Column<float> RotationX{*this, "RotationX"};
    Column<double> U_Wert{*this, "U_Wert"};
    Column<std::string> Name{*this, "Name"};

    int Changes = 0;

private:
    void Changed() { ++Changes; }
};

}

TEST_F(RecordTest, NewAddressHoldsItsDefaults) {
    EXPECT_EQ(Ask("SELECT Projekt_UUID, Anrede, Titel || Vorname || Nachname || Namenszusatz1 || Namenszusatz2 || "
                  "Strasse || Hausnr || Plz || Ort || Ortsteil || Land || Telefon || Mobil || Telefon2 || Fax || Email "
                  "|| Homepage, Bundesland, AdressTyp FROM Adresse"),
              Project->UUID.ToString() + " Herr  none 2");
}

TEST_F(RecordTest, WritesWhatDiffersAndStampsWhatWasEdited) {
    const struct {
        const char* what;
        std::function<void()> change;
        const char *edited, *stored;
    } CASES[] = {
        {"another value", [&] { Address->Vorname = "Kübra"; }, "AP", "Kübra none none"},
        {"the same value", [&] { Address->Vorname = "Kübra"; }, "", "Kübra none none"},
        {"an empty text where there was none", [&] { Address->Bundesland = ""; }, "AP", "Kübra  none"},
        {"the time of the upload", [&] { Address->StampCloudSync = DateTime(2026, 3, 5, 14, 7, 9); }, "",
         "Kübra  2026-03-05 14:07:09"},
        {"while a house is loaded",
         [&] {
             const Lock::Holder loads = MainManager::InitPhase.Hold();
             Address->Vorname = "Ida";
         },
         "A", "Ida  2026-03-05 14:07:09"},
        {"without an open project",
         [&] {
             DataManager::Current_Projekt = nullptr;
             Address->Vorname = "Eva";
             DataManager::Current_Projekt = Project;
         },
         "A", "Eva  2026-03-05 14:07:09"},
    };
    for (auto& [what, change, edited, stored] : CASES) {
        SCOPED_TRACE(what);
        change();
        EXPECT_EQ(Edited(), edited);
        EXPECT_EQ(Ask("SELECT Vorname, Bundesland, substr(StampCloudSync, 1, 19) FROM Adresse"), stored);
    }
}

TEST_F(RecordTest, EveryTypeComesBackAsItWasStored) {
    Probe wall;
    const Guid storey = Guid::New(), room = Guid::New();
    wall.Geschoss_UUID = storey;
    wall.Raum_UUID = room;
    wall.WandTyp = WandTypen::Geschossdecke;
    wall.Wandlaenge = Decimal(2.25);
    wall.IsBeheizt = true;
    wall.PositionX = Decimal(-0.1);
    wall.RotationX = 0.1f;
    wall.U_Wert = 0.4000000059604645;
    wall.Name = "Küche; \"Süd\" 'x'";
    wall.Insert();
    EXPECT_EQ(Ask("SELECT WandTyp, Wandlaenge, IsBeheizt, PositionX, RotationX, U_Wert, SortNum FROM Wand"),
              "11 2.25 1 -0.1 0.1 0.4000000059604645 none");

    const auto read = Record::First<Probe>("Geschoss_UUID", storey);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->UUID, wall.UUID);
    EXPECT_EQ(Guid(*read->Raum_UUID), room);
    EXPECT_EQ(read->WandTyp, WandTypen::Geschossdecke);
    EXPECT_EQ(read->Wandlaenge->Value, "2.25");
    EXPECT_TRUE(read->IsBeheizt);
    EXPECT_EQ(read->PositionX, Decimal(-0.1));
    EXPECT_EQ(read->RotationX, 0.1f);
    EXPECT_EQ(read->U_Wert, 0.4000000059604645);
    EXPECT_EQ(read->Name, wall.Name);
    EXPECT_EQ(read->SortNum, 7);
    EXPECT_EQ(read->Changes, 0);
    read->SortNum = 8;
    EXPECT_EQ(read->Changes, 1);
    EXPECT_EQ(Record::First<Probe>("Geschoss_UUID", room), nullptr);
}

TEST_F(RecordTest, ReadsWhatOtherVersionsHaveWritten) {
    const std::string none = Guid().ToString();
    const struct {
        const char *column, *stored;
        std::function<bool(const Probe&)> expected;
    } CASES[] = {
        {"IsBeheizt", "True", [](auto& wall) { return *wall.IsBeheizt; }},
        {"IsBeheizt", "true", [](auto& wall) { return !wall.IsBeheizt; }},
        {"WandTyp", "12", [](auto& wall) { return wall.WandTyp == WandTypen::None; }},
        {"WandTyp", "-1", [](auto& wall) { return wall.WandTyp == WandTypen::None; }},
        {"PositionX", "1,25", [](auto& wall) { return wall.PositionX == Decimal(1.25); }},
        {"U_Wert", "1,25", [](auto& wall) { return wall.U_Wert == 1.25; }},
        {"Wandlaenge", "1,25", [](auto& wall) { return wall.Wandlaenge->Value == "1.25"; }},
        {"Wandlaenge", "?", [](auto& wall) { return wall.Wandlaenge->Value.empty(); }},
        {"SortNum", "", [](auto& wall) { return wall.SortNum == 0; }},
        {"Geschoss_UUID", "", [](auto& wall) { return wall.Geschoss_UUID->Empty(); }},
        // One bad value is logged, and costs nothing else.
        {"Geschoss_UUID", "?", [](auto& wall) { return wall.Geschoss_UUID->Empty() && wall.Name == "Name"; }},
    };
    Probe wall;
    wall.Name = "Name";
    wall.Insert();
    for (auto& [column, stored, expected] : CASES) {
        DbManager::UpdateObject("Wand", wall.UUID, {{column, ToDb(stored)}});
        EXPECT_TRUE(expected(*Record::All<Probe>().front())) << column << " " << stored;
    }
    EXPECT_NE(Log().find("Fehler in Wand-LoadDb: Geschoss_UUID"), std::string::npos);
    // Not every member comes back.
    EXPECT_EQ(FromDb<HouseTypes>(4), HouseTypes::R_House);
    EXPECT_EQ(FromDb<eDaemmQualitaet>(11), eDaemmQualitaet::Rohrdurchmesser);
    EXPECT_EQ(FromDb<HeizkoerperNormtemperatur>(2), HeizkoerperNormtemperatur::_55_45_20);
}

TEST_F(RecordTest, RowsComeInTheOrderAskedFor) {
    const Guid storey = Guid::New();
    for (int number : {3, 1, 2}) {
        Probe wall;
        wall.Geschoss_UUID = storey;
        wall.SortNum = number;
        wall.Insert();
    }
    std::string order;
    for (auto& wall : Record::All<Probe>("Geschoss_UUID", storey, "SortNum")) order += std::to_string(*wall->SortNum);
    EXPECT_EQ(order, "123");
    DbManager::Delete("Wand", {{"Geschoss_UUID", ToDb(storey)}, {"SortNum", ToDb(2)}});
    EXPECT_EQ(Ask("SELECT SortNum FROM Wand ORDER BY ID"), "3\n1");
    EXPECT_ANY_THROW(DbManager::Delete("Wand", {}));
}

TEST_F(RecordTest, ADeletedRecordCanBeBroughtBack) {
    Address->Ort = "Trier";
    Address->Delete();
    EXPECT_EQ(Ask("SELECT count(*) FROM Adresse"), "0");
    Address->Insert();
    EXPECT_EQ(Ask("SELECT UUID, Ort, AdressTyp FROM Adresse"), Address->UUID.ToString() + " Trier 2");
}

// Each letter is one step: ( begins a transaction, + writes, ! fails, ) commits, / leaves without commit.
TEST_F(RecordTest, TransactionsAreStoredWholeOrNotAtAll) {
    const struct {
        const char* steps;
        int written;
    } CASES[] = {{"+", 1},       {"(++)", 2},  {"(+/", 0},      {"(+(+)+)", 3},     {"(+(+)+/", 0},
                 {"(+(+/+)", 0}, {"(+!+)", 0}, {"(+(!+)+)", 0}, {"(+(+/+)+(+)", 2}, {"(+!)(+)", 1}};
    for (auto& [steps, written] : CASES) {
        SCOPED_TRACE(steps);
        DbManager::Connection().Execute("DELETE FROM Notiz");
        std::vector<std::unique_ptr<Transaction>> open;
        const auto attempt = [](auto action) {
            try {
                action();
            } catch (const SqliteException&) {
            }
        };
        for (const char step : std::string(steps)) {
            if (step == '(') open.push_back(std::make_unique<Transaction>());
            if (step == '+')
                attempt([] { DbManager::InsertObject("Notiz", {{"UUID", ToDb("")}, {"Projekt_UUID", ToDb("")}}); });
            if (step == '!') attempt([] { DbManager::InsertObject("Notiz", {{"UUID", ToDb("")}}); });
            if (step == ')') attempt([&] { open.back()->Commit(); });
            if (step == ')' || step == '/') open.pop_back();
        }
        EXPECT_FALSE(Transaction::IsOpen());
        EXPECT_EQ(Ask("SELECT count(*) FROM Notiz"), std::to_string(written));
    }
}

TEST_F(RecordTest, AValueThatWasLostIsWrittenWhenItIsSetAgain) {
    {
        Transaction transaction;
        Address->Ort = "Trier";
    }
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "");
    Address->Ort = "Trier";
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "Trier");

    DbManager::Connection().Execute("ALTER TABLE Adresse RENAME COLUMN Ort TO Stadt");
    Address->Ort = "Bonn";
    EXPECT_NE(Log().find("Warnung - Adresse-Save2DB: Der Datensatz konnte nicht upgedated werden!"), std::string::npos);
    EXPECT_EQ(Address->Ort, "Bonn");
    Transaction transaction;
    EXPECT_THROW(Address->Ort = "Köln", SqliteException);
}
