#include "data/Record.h"

#include <fcntl.h>

#include <cerrno>
#include <chrono>

#include "TestDatabase.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "data/Adresse.h"
#include "data/Computed.h"
#include "data/Postponed.h"
#include "data/ProjectNote.h"
#include "data/Transaction.h"
#include "support/WriteProtected.h"

static bool s_isDiskReadOnly = false;  // true as after a fault of the disk

// Replaces the function of the system with which the app, but not SQLite, opens files.
extern "C" int open(const char* file, int flags, ...) {
    if (!s_isDiskReadOnly || (flags & O_ACCMODE) == O_RDONLY) return openat(AT_FDCWD, file, flags, 0600);
    errno = EROFS;
    return -1;
}

namespace {

class RecordTest : public TestDatabase {
protected:
    RecordTest() {
        EXPECT_TRUE(DbManager::InitDBConnection());
        Project->Bezeichnung = "project";
        Project->Insert();
        Address = Adresse::Create(Project.get(), AdressTyp::Planer);
        Edited();
    }

    // The names of the edited projects, after "address" if the address has been edited too.
    std::string Edited() {
        const std::string address = Ask("SELECT StampEdit FROM Adresse") == "old" ? "" : "address ";
        Address->StampEdit = DateTime();
        DbManager::Connection().Execute("UPDATE Adresse SET StampEdit = 'old'");
        return address + TestDatabase::Edited();
    }

    std::shared_ptr<Projekt> Project = std::make_shared<Projekt>();
    std::shared_ptr<Adresse> Address;
};

// A record of the table Wand, which has columns of nearly all types.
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
              Project->UUID->ToString() + " Herr  none 2");
}

TEST_F(RecordTest, WritesOnlyChangesAndStampsEditedRecords) {
    const struct {
        const char* what;
        std::function<void()> change;
        const char *edited, *stored;
    } CASES[] = {
        {"another value", [&] { Address->Vorname = "Kübra"; }, "address project", "Kübra none none"},
        {"the same value", [&] { Address->Vorname = "Kübra"; }, "", "Kübra none none"},
        {"an empty text where there was none", [&] { Address->Bundesland = ""; }, "address project", "Kübra  none"},
        {"the time of the upload", [&] { Address->StampCloudSync = DateTime(2026, 3, 5, 14, 7, 9); }, "",
         "Kübra  2026-03-05 14:07:09"},
        {"while a house is read",
         [&] {
             const Lock::Holder reading = MainManager::InitPhase.Hold();
             Address->Vorname = "Ida";
         },
         "address ", "Ida  2026-03-05 14:07:09"},
    };
    for (auto& [what, change, edited, stored] : CASES) {
        SCOPED_TRACE(what);
        change();
        EXPECT_EQ(Edited(), edited);
        EXPECT_EQ(Ask("SELECT Vorname, Bundesland, substr(StampCloudSync, 1, 19) FROM Adresse"), stored);
    }
}

TEST_F(RecordTest, AChangeEditsTheProjectToWhichItBelongs) {
    const auto other = Projekt::Create();
    other->Bezeichnung = "other";
    DataManager::Current_Projekt = Project;
    const Ref<ProjectNote> note = other->AddNotiz("Keller");
    const auto own = Adresse::Create(nullptr, AdressTyp::User);
    TestDatabase::Edited();

    Changes changes;
    const auto step = [&](const std::function<void()>& change) {
        Transaction transaction;
        change();
        changes = transaction.Commit();
    };
    const struct {
        const char* what;
        std::function<void()> change;
        const char* edited;
    } CASES[] = {
        {"a value of another project than the open one", [&] { note->Body = "feucht"; }, "other"},
        {"a deletion", [&] { step([&] { note->Delete(); }); }, "other"},
        {"undo of the deletion", [&] { changes.Revert(); }, "other"},
        {"a move", [&] { step([&] { note->Owner = Project; }); }, "project\nother"},
        {"undo of the move", [&] { changes.Revert(); }, "project\nother"},
        {"the user's own address", [&] { own->Ort = "Trier"; }, ""},
    };
    for (const auto& [what, change, edited] : CASES) {
        SCOPED_TRACE(what);
        change();
        EXPECT_EQ(TestDatabase::Edited(), edited);
    }
}

TEST_F(RecordTest, EveryTypeComesBackAsItWasStored) {
    const auto made = std::make_shared<Probe>();
    Probe& wall = *made;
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

    const auto read = Record::First<Probe>("Geschoss_UUID", ToDb(storey));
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
    EXPECT_EQ(Record::First<Probe>("Geschoss_UUID", ToDb(room)), nullptr);
}

TEST_F(RecordTest, ReadsValuesOfOtherVersions) {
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
        // A value that cannot be read is logged, and the other columns are read all the same.
        {"Geschoss_UUID", "?", [](auto& wall) { return wall.Geschoss_UUID->Empty() && wall.Name == "Name"; }},
    };
    const auto made = std::make_shared<Probe>();
    Probe& wall = *made;
    wall.Name = "Name";
    wall.Insert();
    for (auto& [column, stored, expected] : CASES) {
        DbManager::UpdateObject("Wand", wall.UUID, {{column, ToDb(stored)}});
        EXPECT_TRUE(expected(*Record::All<Probe>().front())) << column << " " << stored;
    }
    EXPECT_NE(Log().find("Fehler in Wand-LoadDb: Geschoss_UUID"), std::string::npos);
    // The last enumerator of HouseTypes, 4, is read as the default value. Other enumerations are read completely.
    EXPECT_EQ(FromDb<HouseTypes>(4), HouseTypes::R_House);
    EXPECT_EQ(FromDb<eDaemmQualitaet>(11), eDaemmQualitaet::Rohrdurchmesser);
    EXPECT_EQ(FromDb<HeizkoerperNormtemperatur>(2), HeizkoerperNormtemperatur::_55_45_20);
}

TEST_F(RecordTest, TemplatesNameItsValues) {
    struct Roof : Record {
        Roof() : Record("Dach") {}
        Column<Dachtypen> Form{*this, "Dachtyp"};
        Column<bool> Heated{*this, "Beheizt"};
        Column<double> Loss{*this, "U_Wert"};
        Computed<int> Percent{*this, "Prozent", &Roof::GetPercent, &Roof::SetPercent};
        int GetPercent() const { return int(std::lround(Loss * 100)); }
        void SetPercent(int percent) {
            Loss = percent / 100.0;
            if (percent > 900) throw std::runtime_error("too much");
        }
    };
    const auto roof = std::make_shared<Roof>();
    roof->Insert();
    const struct {
        const char *name, *entered, *text, *shown;  // `text` is null if the value refuses the entry
    } CASES[] = {{"Dachtyp", "krueppelwalmdach", "Krueppelwalmdach", "Krüppelwalmdach"},
                 {"Dachtyp", "Strohdach", nullptr, nullptr},
                 {"Beheizt", "true", "true", "ja"},
                 {"Beheizt", "1", nullptr, nullptr},
                 {"U_Wert", "1.25", "1.25", "1,25"},
                 {"U_Wert", "viel", nullptr, nullptr},
                 {"Prozent", "30", "30", "30"},
                 {"Prozent", "901", nullptr, nullptr}};
    for (const auto& [name, entered, text, shown] : CASES) {
        NamedValue& value = roof->FindValue(name);
        const std::string before = value.Text();
        if (text)
            value.Enter(entered);
        else
            EXPECT_ANY_THROW(value.Enter(entered)) << name << ' ' << entered;
        EXPECT_EQ(value.Text(), text ? text : before);
        if (shown) {
            EXPECT_EQ(value.Shown(), shown);
        }
    }
    EXPECT_EQ(Ask("SELECT Dachtyp, Beheizt, U_Wert FROM Dach"), "1 1 0.3");
    EXPECT_THROW(roof->FindValue("Farbe"), std::out_of_range);
}

TEST_F(RecordTest, AWriteThatChangesNoRowFails) {
    const auto wall = std::make_shared<Probe>();
    wall->Insert();
    EXPECT_THROW(wall->UUID = Guid::New(), std::logic_error);
    DbManager::Connection().Execute("DELETE FROM Wand");
    Transaction transaction;
    EXPECT_THROW(wall->Delete(), SqliteException);
    wall->Name = "Küche";
    EXPECT_THROW(transaction.Commit(), SqliteException);
    EXPECT_THROW(DbManager::UpdateObject("Wand", wall->UUID, {{"Name", ToDb("Bad")}}), SqliteException);
    EXPECT_ANY_THROW(DbManager::Delete("Wand", {}));
}

// Each character of `steps` is a step: ( begins a transaction, + inserts a note, ! fails to insert one, ) commits, /
// leaves the transaction without a commit.
TEST_F(RecordTest, TransactionsAreStoredWholeOrNotAtAll) {
    const struct {
        const char* steps;
        int written;
    } CASES[] = {{"+", 1},       {"(++)", 2},  {"(+/", 0},      {"(+(+)+)", 3},     {"(+(+)+/", 0},
                 {"(+(+/+)", 2}, {"(+!+)", 2}, {"(+(!+)+)", 3}, {"(+(+/+)+(+)", 4}, {"(+(+(+)+/+)", 2}};
    for (auto& [steps, written] : CASES) {
        SCOPED_TRACE(steps);
        DbManager::Connection().Execute("DELETE FROM Notiz");
        std::vector<std::unique_ptr<Transaction>> open;
        std::vector<std::shared_ptr<ProjectNote>> notes;
        for (const char step : std::string(steps)) {
            if (step == '(') open.push_back(std::make_unique<Transaction>());
            if (step == '+') {
                notes.push_back(std::make_shared<ProjectNote>());
                notes.back()->Owner = Project;
                notes.back()->Insert();
            }
            if (step == '!') {
                EXPECT_THROW(DbManager::InsertObject("Notiz", {{"UUID", ToDb("")}}), SqliteException);
            }
            if (step == ')') open.back()->Commit();
            if (step == ')' || step == '/') open.pop_back();
        }
        open.clear();
        EXPECT_EQ(Ask("SELECT count(*) FROM Notiz"), std::to_string(written));
        EXPECT_EQ(std::ranges::count_if(notes, [](auto& note) { return note->HasRow(); }), written);
    }
}

// On a full disk, SQLite rolls the transaction back by itself, while the code inside it goes on writing.
TEST_F(RecordTest, NothingIsStoredOfATransactionThatHasFailed) {
    DbManager::Connection().Execute(
        "CREATE TRIGGER full BEFORE INSERT ON Notiz BEGIN SELECT RAISE(ROLLBACK, 'database or disk is full'); END");
    {
        Transaction transaction;
        EXPECT_FALSE(Project->AddNotiz("Schlüssel"));
        EXPECT_FALSE(Projekt::Create());
        EXPECT_THROW(transaction.Commit(), SqliteException);
    }
    EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "1");
}

namespace {

struct Witness : Messages {
    int Told = 0;
    void ShowMessageBox(const I18n_String&, const I18n_String&, MessageType) override { ++Told; }
};

}

TEST_F(RecordTest, AValueThatCannotBeWrittenStaysAndIsWrittenLater) {
    Messages::ToUser = std::make_unique<Witness>();
    auto& witness = static_cast<Witness&>(*Messages::ToUser);
    const auto full = [](bool is) {
        DbManager::Connection().Execute(is ? "CREATE TRIGGER full BEFORE UPDATE ON Adresse BEGIN SELECT RAISE(ABORT, "
                                             "'database or disk is full'); END"
                                           : "DROP TRIGGER full");
    };
    full(true);
    Address->Ort = "Bonn";
    Address->Ort = "Trier";
    EXPECT_EQ(Address->Ort, "Trier");
    EXPECT_EQ(witness.Told, 1);
    EXPECT_NE(Log().find("Warnung - Adresse-Save2DB: Der Datensatz konnte nicht aktualisiert werden!"),
              std::string::npos);
    {
        Transaction transaction;
        Address->Plz = "54290";
        EXPECT_THROW(transaction.Commit(), SqliteException);
    }
    EXPECT_EQ(Address->Plz, "");
    full(false);
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "");
    Project->Kennung = "7";
    EXPECT_EQ(Ask("SELECT Ort, Plz FROM Adresse"), "Trier ");

    full(true);
    Address->Ort = "Ulm";
    EXPECT_EQ(witness.Told, 2);
    full(false);
    std::filesystem::rename(File(), Folder / "moved");
    EXPECT_FALSE(Postponed::StoreAll()) << "closing the app would not warn of the loss";
    std::filesystem::rename(Folder / "moved", File());
    {
        const DbManager::InMemoryDatabase other;  // its first address has the row number of the changed address
        Projekt::Create();
    }
    Postponed::StoreAll();  // called when the focus changes, and when the app ends
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "Ulm");

    const std::filesystem::path journal = File() += "-journal";
    std::filesystem::create_directory(journal);  // an input/output error, as on a network drive that is busy
    Address->Ort = "Köln";
    std::filesystem::remove(journal);
    EXPECT_TRUE(Postponed::StoreAll());
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "Köln");

    full(true);
    Address->Ort = "Mainz";
    Address.reset();
    Project.reset();  // no object holds the address any more
    const auto again = Record::First<Adresse>("AdressTyp", ToDb(AdressTyp::Planer));
    EXPECT_EQ(again->Ort, "Mainz");
    full(false);
    again->Ort = "Worms";
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse"), "Worms");
    Messages::ToUser = std::make_unique<Messages>();
}

TEST_F(RecordTest, AnotherProgramIsWaitedForOnce) {
    const auto patience = std::exchange(SqliteDatabase::BusyTimeout, 300);
    ASSERT_TRUE(DbManager::InitDBConnection());
    {
        SqliteDatabase other(File());
        other.Execute("BEGIN IMMEDIATE");
        const auto begin = std::chrono::steady_clock::now();
        for (int number = 0; number < 100; ++number) {
            Address->Plz = std::to_string(number);
            Postponed::StoreAll();  // called whenever the window loses the focus
        }
        EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(30));  // less than 100 waits of 300 ms
    }
    Address->Ort = "Bonn";
    EXPECT_EQ(Ask("SELECT Plz, Ort FROM Adresse"), "99 Bonn");
    SqliteDatabase::BusyTimeout = patience;
}

TEST_F(RecordTest, ValuesThatCanNeverBeStoredAreRevertedAndReported) {
    Address->Ort = "Bonn";
    const auto reverts = [&] {
        Messages::ToUser = std::make_unique<Witness>();
        for (int told = 1; told <= 2; ++told) {
            Address->Ort = "Trier";
            EXPECT_EQ(Address->Ort, "Bonn");
            EXPECT_EQ(static_cast<Witness&>(*Messages::ToUser).Told, told);
        }
        Messages::ToUser = std::make_unique<Messages>();
    };
    {
        const WriteProtected file;
        ASSERT_TRUE(DbManager::InitDBConnection());
    }
    reverts();
    ASSERT_TRUE(DbManager::InitDBConnection());
    const std::filesystem::path journal = File() += "-journal";
    std::filesystem::create_directory(journal);  // SQLite cannot create its file
    s_isDiskReadOnly = true;
    reverts();
    s_isDiskReadOnly = false;
    std::filesystem::remove(journal);
    std::filesystem::rename(File(), Folder / "moved");  // another program moves the open file
    reverts();
}

namespace {

// The smallest house that has all relations between records: Parent, Link, Many and OrderColumn.
struct Flat : Record {
    Flat() : Record("Haus") {}
    Many<struct Room> Rooms{*this};
};
struct Room : Record {
    Room() : Record("Raum") {}
    Parent<&Flat::Rooms> In{*this, "Geschoss_UUID"};
    OrderColumn Number{*this, "RaumId"};
    Column<std::string> Name{*this, "Name", &Room::Renamed};
    Many<struct Side> Sides{*this};
    Many<struct Door> Doors{*this};
    Many<struct Boiler> Boilers{*this};
    std::function<void()> OnRename = [] {};

private:
    void Renamed() { OnRename(); }
};
struct Side : Record {
    Side() : Record("Wand") {}
    Parent<&Room::Sides> Of{*this, "Raum_UUID"};
    Column<int> Length{*this, "Wandlaenge"};
};
struct Door : Record {
    Door() : Record("Tuer") {}
    Parent<&Room::Doors> Room1{*this, "Wand_UUID"}, Room2{*this, "Wand2_UUID"};
};
struct Boiler : Record {
    Boiler() : Record("Waermeerzeuger") {}
    Link<&Room::Boilers> Place{*this, "Aufstellraum_UUID"};
};

class RelationTest : public RecordTest {
protected:
    RelationTest() {
        Home->Insert();
        Second = Add(2);
        First = Add(1);
        const auto door = std::make_shared<Door>();
        door->Room1 = First;
        door->Room2 = Second;
        door->Insert();
        const auto boiler = std::make_shared<Boiler>();
        boiler->Place = First;
        boiler->Insert();
        Plant = boiler;
    }
    Ref<Room> Add(int number) {
        const auto room = std::make_shared<Room>();
        room->In = Home;
        room->Number = number;
        room->Name = "R" + std::to_string(number);
        room->Insert();
        for (int length : {3, 4}) {
            const auto side = std::make_shared<Side>();
            side->Of = room;
            side->Length = length;
            side->Insert();
        }
        return room.get();
    }
    static std::string Text(const Flat& flat) {
        std::string text;
        for (Room& room : flat.Rooms) {
            text += *room.Name + (room.Doors.empty() ? ":" : "|") + (room.Boilers.empty() ? "" : "*");
            for (Side& side : room.Sides) text += std::to_string(*side.Length);
            text += " ";
        }
        return text;
    }
    std::string Reopened() const {
        const auto flat = Record::First<Flat>("UUID", ToDb(Home->UUID));
        for (auto& room : Record::LoadBelow<Room>(*flat)) EXPECT_EQ(room->In, flat.get());
        Record::LoadBelow<Side>(*flat);
        Record::LoadBelow<Door>(*flat);
        const auto boilers = Record::All<Boiler>();
        return Text(*flat);
    }

    std::shared_ptr<Flat> Home = std::make_shared<Flat>();
    Ref<Room> First, Second;
    std::shared_ptr<Boiler> Plant;
};

}

TEST_F(RelationTest, RecordsAreInTheListsOfTheirParents) {
    EXPECT_EQ(Text(*Home), "R1|*34 R2|34 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    First->Number = 3;
    First->Sides[0].Of = Second;
    EXPECT_EQ(Text(*Home), "R2|343 R1|*4 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    EXPECT_EQ(Record::Find<Room>(First->UUID), First);
    EXPECT_FALSE(Record::Find<Side>(First->UUID));
    // A loop visits the records that the list had when the loop began, except those that the loop deletes.
    std::string visited;
    for (Side& side : Second->Sides) {
        visited += std::to_string(*side.Length);
        if (visited == "3") Second->Sides[1].Delete();
        const auto another = std::make_shared<Side>();
        another->Of = Second;
        another->Insert();
    }
    EXPECT_EQ(visited, "33");
    EXPECT_EQ(Second->Sides.size(), 4u);
}

TEST_F(RelationTest, PartsAreDeletedAndRestoredWithTheirRecord) {
    const std::string before = Text(*Home);
    const Guid id = First->UUID;
    Transaction transaction;
    First->Delete();
    Second->Name = "Küche";
    const Changes changes = transaction.Commit();
    EXPECT_EQ(Text(*Home), "Küche:34 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    EXPECT_FALSE(First);
    EXPECT_FALSE(Plant->Place);
    EXPECT_EQ(Ask("SELECT Aufstellraum_UUID FROM Waermeerzeuger"), Guid().ToString());
    // Older files store an empty text for "no room".
    DbManager::Connection().Execute("UPDATE Waermeerzeuger SET Aufstellraum_UUID = ''");
    EXPECT_EQ(Reopened(), Text(*Home));

    Second->Name = "Bad";  // a later change, which Revert() must keep
    changes.Revert();
    ASSERT_TRUE(First);
    EXPECT_EQ(First->UUID, id);
    EXPECT_EQ(Plant->Place, First.Raw());
    EXPECT_EQ(Text(*Home), "R1|*34 Bad|34 ");
    EXPECT_EQ(Reopened(), Text(*Home));
    EXPECT_NE(before, Text(*Home));
}

TEST_F(RelationTest, ATransactionWithoutCommitChangesNothing) {
    const std::string before = Text(*Home);
    const auto rows = [] { return Ask("SELECT ID, Name FROM Raum UNION ALL SELECT ID, Wandlaenge FROM Wand"); };
    const std::string stored = rows();
    int heard = 0;
    const Subscription hearing = Transaction::OnCommit.Add([&] { ++heard; });
    const auto change = [&] {
        First->Name = "Flur";
        Add(5);
        First->Delete();
        Second->Sides[0].Delete();
    };
    {
        Transaction transaction;
        change();
    }
    EXPECT_EQ(Text(*Home), before);
    EXPECT_EQ(rows(), stored);
    EXPECT_EQ(heard, 0);

    // A failed inner transaction rolls back its own changes only.
    Transaction outer;
    Second->Name = "Bad";
    try {
        Transaction inner;
        change();
        throw std::runtime_error("refused");
    } catch (const std::runtime_error&) {
    }
    outer.Commit();
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(Text(*Home), "R1|*34 Bad|34 ");
    EXPECT_EQ(Reopened(), Text(*Home));

    // If the callback for a change throws, the change is rolled back.
    First->OnRename = [&] {
        Second->Name = "Gang";
        throw std::runtime_error("refused");
    };
    EXPECT_THROW(First->Name = "Flur", std::runtime_error);
    EXPECT_EQ(Text(*Home), "R1|*34 Bad|34 ");
}

TEST_F(RelationTest, ReportsAffectedRecords) {
    std::string touched;
    const Subscription hearing = Transaction::OnCommit.Add([&](const Changes& changes) {
        for (Room* room : changes.AffectedRecords<Room>()) touched += *room->Name + (room->HasRow() ? " " : "- ");
    });
    First->Sides[0].Length = 7;
    EXPECT_EQ(touched, "R1 ");
    First->Sides[0].Of = Second;
    EXPECT_EQ(touched, "R1 R2 R1 ");
    First->Delete();
    EXPECT_EQ(touched, "R1 R2 R1 R1- R2 ");
}
