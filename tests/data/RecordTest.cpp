#include "data/Record.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdarg>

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
    va_list rest;
    va_start(rest, flags);
    const mode_t mode = va_arg(rest, mode_t);  // ignored unless a file is created
    va_end(rest);
    if (!s_isDiskReadOnly || (flags & O_ACCMODE) == O_RDONLY) return openat(AT_FDCWD, file, flags, mode);
    errno = EROFS;
    return -1;
}

static bool s_flushesFolders = true;  // false as in a folder that VirtualBox shares
static bool s_lastIsFolder = false;   // whether a folder was flushed last

// Replace the functions of the system with which SQLite and the app wait for the disk.
extern "C" int fdatasync(int file) {
    struct stat info;
    s_lastIsFolder = fstat(file, &info) == 0 && S_ISDIR(info.st_mode);
    if (s_flushesFolders || !s_lastIsFolder) return int(syscall(SYS_fsync, file));
    errno = EINVAL;
    return -1;
}
extern "C" int fsync(int file) { return fdatasync(file); }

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

TEST_F(RecordTest, AnEntrySurvivesAPowerCut) {
    s_lastIsFolder = false;
    DbManager::Connection().Execute("UPDATE Projekt SET Bezeichnung = 'Villa'");
    EXPECT_TRUE(s_lastIsFolder) << "the deleted journal could be back, and undo the entry";
}

TEST_F(RecordTest, EntriesAreStoredInAFolderThatCannotBeFlushed) {
    s_flushesFolders = false;
    EXPECT_TRUE(DbManager::InitDBConnection());
    EXPECT_NO_THROW(DbManager::Connection().Execute("UPDATE Projekt SET Bezeichnung = 'shared'"));
    s_flushesFolders = true;
}

TEST_F(RecordTest, NewAddressHoldsItsDefaults) {
    EXPECT_EQ(Ask("SELECT Projekt_UUID, Anrede, Titel || Vorname || Nachname || Namenszusatz1 || Namenszusatz2 || "
                  "Strasse || Hausnr || Plz || Ort || Ortsteil || Land || Telefon || Mobil || Telefon2 || Fax || Email "
                  "|| Homepage, Bundesland, AdressTyp FROM Adresse"),
              Project->UUID->ToString() + " Herr  none 2");
}

TEST_F(RecordTest, AnAddressIsValidWithNameStreetTownAndTelephone) {
    const std::array needed{&Address->Vorname, &Address->Nachname, &Address->Strasse, &Address->Hausnr,
                            &Address->Plz,     &Address->Ort,      &Address->Telefon};
    for (auto* value : needed) *value = "1";
    EXPECT_TRUE(Address->IsValid());
    Address->Mobil = "1";
    for (auto* value : needed) {
        *value = "";
        EXPECT_FALSE(Address->IsValid()) << value->Name();
        *value = "1";
    }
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
    Numbers::SeparatorOverride = ",";  // German devices store the same
    wall.Insert();
    Numbers::SeparatorOverride.clear();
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
        {"StampDeleted", "2026-03-05 14:07:09.+00:00", [](auto& wall) { return wall.StampDeleted.has_value(); }},
        {"StampDeleted", "", [](auto& wall) { return !wall.StampDeleted; }},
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

TEST_F(RecordTest, OnlyRowsWithTheGivenValuesAreDeleted) {
    for (const char* header : {"Keller", "Dach", "Keller"}) Project->AddNotiz(header);
    DbManager::Delete("Notiz", {{"Header", std::string("Keller")}});
    EXPECT_EQ(Ask("SELECT Header FROM Notiz"), "Dach");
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
        EXPECT_THROW(std::make_shared<Projekt>()->Insert(), SqliteException);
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
    SqliteDatabase other(File());
    other.Execute("BEGIN IMMEDIATE");
    const auto begin = std::chrono::steady_clock::now();
    Address->Ort = "Trier";  // after a success, it is waited for again
    EXPECT_GT(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(200));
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
