#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>
#include <fstream>
#include <iterator>

#include "TestDatabase.h"
#include "core/Logger.h"
#include "core/SettingsManager.h"
#include "data/Adresse.h"
#include "data/DatabaseFile.h"
#include "data/DeleteProjekt.h"
#include "data/Schema.h"
#include "data/Transaction.h"
#include "support/FullDisk.h"
#include "support/WriteProtected.h"

namespace fs = std::filesystem;

static bool s_hasHardLinks = true;  // false as on a USB stick
static bool s_ownsFiles = true;     // false as on a drive that belongs to root

// These replace the functions of the system that fs::create_hard_link, fs::copy_file and fs::permissions call.
extern "C" int link(const char* from, const char* to) noexcept {
    if (s_hasHardLinks) return linkat(AT_FDCWD, from, AT_FDCWD, to, 0);
    errno = EPERM;
    return -1;
}
extern "C" int fchmod(int file, mode_t mode) noexcept {
    if (s_ownsFiles) return int(syscall(SYS_fchmod, file, mode));
    errno = EPERM;
    return -1;
}
extern "C" int fchmodat(int folder, const char* file, mode_t mode, int) noexcept {
    if (s_ownsFiles) return int(syscall(SYS_fchmodat, folder, file, mode));
    errno = EPERM;
    return -1;
}

namespace {

class DatabaseFileTest : public TestDatabase {
protected:
    static std::string Content(const fs::path& file) {
        std::ifstream stream(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
    static void Write(const fs::path& file, const std::string& content) {
        std::ofstream(file, std::ios::binary) << content;
    }
};

// What a later version may store: another column in a project, and a table of its own.
struct LaterProjekt : Record {
    LaterProjekt() : Record("Projekt") {}
    Column<std::string> Bemerkung{*this, "Bemerkung"};
};
struct Garten : Record {
    Garten() : Record("Garten") {}
    Parent<Unlisted<Projekt>> Owner{*this, "Projekt_UUID"};
    Column<std::string> Name{*this, "Name"};
    Column<int> Nummer{*this, "Nummer"};
    Column<double> Flaeche{*this, "Flaeche"};
    Column<bool> Bewaessert{*this, "Bewaessert"};
    Column<std::optional<DateTime>> Angelegt{*this, "Angelegt"};
};

// Creates a file as the given schema version left it, with a project, a photo, a wall and three copies of a room.
void MakeOld(const fs::path& file, int version) {
    fs::copy_file(Paths::Assets() / DbManager::DBNAME_BRIMOVA, file);
    SqliteDatabase database(file);
    database.Begin();
    const struct {
        int version;
        const char* sql;
    } LATER[] = {
        {1, "ALTER TABLE ProjektState DROP COLUMN Dachfenster_Bearbeitet"},
        {2, "ALTER TABLE Projekt DROP COLUMN AppVersion"},
        {3, "ALTER TABLE Projekt DROP COLUMN BauflaechenGroesse"},
        {4, "ALTER TABLE Heizung DROP COLUMN Raum_CAD_UUID"},
        {4, "ALTER TABLE Wand DROP COLUMN SortNum"},
        {4, "ALTER TABLE Fenster DROP COLUMN Json"},
        {5, "ALTER TABLE Media RENAME COLUMN Owner_UUID TO Projekt_UUID"},
        {5, "ALTER TABLE Media DROP COLUMN InfoDesc"},
        {5, "ALTER TABLE Media DROP COLUMN MimeType"},
    };
    for (auto& [since, sql] : LATER)
        if (since > version) database.Execute(sql);
    for (const char* sql :
         {"INSERT INTO Projekt (UUID, Bezeichnung, StampCreate) VALUES ('p', 'Altbau', 's')",
          "INSERT INTO Media (ID, UUID, Projekt_UUID, OwnerType, Content, StampCreate, StampDeleted, StampCloudSync) "
          "VALUES (7, 'm', 'p', 3, x'FFD8', 's', 'd', 'c')",
          "INSERT INTO Wand (UUID, Wandlaenge, StampCreate) VALUES ('w', 2.5, 's')",
          "CREATE INDEX Wand_Raum_UUID ON Wand (Raum_UUID)",
          "INSERT INTO Raum (UUID, Beheizt, StampCreate) VALUES ('r', 'True', 's')",
          "INSERT INTO Raum (UUID, Beheizt, StampCreate) VALUES ('r', 'False', 's')",
          "INSERT INTO Raum (UUID, Beheizt, StampCreate) VALUES ('r', '1', 's')"})
        database.Execute(sql);
    database.Execute("PRAGMA user_version = " + std::to_string(version));
    database.Commit();
}

}

TEST_F(DatabaseFileTest, FirstStartMakesACompleteFile) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Ask("PRAGMA user_version"), "5");
    EXPECT_EQ(Ask("PRAGMA journal_mode"), "delete");
    EXPECT_EQ(Ask("SELECT count(*) FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'"),
              "23");  // one of them is Garten, declared above
    EXPECT_EQ(Ask("SELECT count(*) FROM sqlite_master WHERE type = 'index'"), "14");
    EXPECT_EQ(Ask("SELECT name FROM pragma_table_info('HeizkreisRaum') WHERE name LIKE '%UUID'"),
              "Heizkreis_UUID\nRaum_UUID");
    EXPECT_EQ(Ask("SELECT name FROM pragma_table_info('ProjektState') ORDER BY cid DESC LIMIT 1"),
              "Dachfenster_Bearbeitet");  // at the end, where migrated files have it too
    EXPECT_EQ(Log(), "");

    std::make_shared<Projekt>()->Insert();
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "1");

    // A power cut may leave a new file empty.
    Write(File(), "");
    ASSERT_TRUE(DbManager::InitDBConnection());
    std::make_shared<Projekt>()->Insert();
    EXPECT_EQ(Ask("PRAGMA user_version"), "5");
    EXPECT_EQ(Log().find("Fehler"), std::string::npos) << Log();
}

TEST_F(DatabaseFileTest, OlderFilesKeepAllTheirData) {
    // All tables with their columns, and all indices. Sorted, because migrated files have their columns in another
    // order.
    constexpr const char* SCHEMA =
        "SELECT m.name || ' ' || c.name FROM sqlite_master m, pragma_table_info(m.name) c "
        "UNION ALL SELECT name FROM sqlite_master WHERE type = 'index' ORDER BY 1";
    ASSERT_TRUE(DbManager::InitDBConnection());
    const std::string fresh = Ask(SCHEMA);
    for (int version = -1; version < SCHEMA_VERSION; ++version) {  // damage may leave any version number, even -1
        SCOPED_TRACE(version);
        fs::remove_all(Folder);
        Paths::Open("brimova", Folder);
        SettingsManager::DBFixRaumBool = false;
        MakeOld(File(), version);

        ASSERT_TRUE(DbManager::InitDBConnection());
        EXPECT_EQ(Ask("PRAGMA user_version"), "5");
        EXPECT_EQ(Ask("SELECT UUID, Bezeichnung, BauflaechenGroesse, AppVersion FROM Projekt"),
                  version < 3 ? "p Altbau 2 none" : "p Altbau none none");
        EXPECT_EQ(Ask("SELECT ID, UUID, Owner_UUID, OwnerType, InfoDesc, MimeType, hex(Content), StampCreate, "
                      "StampDeleted, StampCloudSync FROM Media"),
                  "7 m p 3 none 1 FFD8 s d c");
        EXPECT_EQ(Ask("SELECT UUID, Wandlaenge, SortNum, Json FROM Wand"), "w 2.5 none none");
        EXPECT_EQ(Ask("SELECT Beheizt FROM Raum"), "1\n0\n1");
        EXPECT_NE(Ask("SELECT StampEdit FROM Projekt"), "none");
        EXPECT_EQ(Log().find("Fehler"), std::string::npos) << Log();

        EXPECT_EQ(Ask(SCHEMA), fresh);
        EXPECT_EQ(Log().find("Version 0"), std::string::npos) << "no migration leads to version 0";
    }
}

TEST_F(DatabaseFileTest, TablesAndColumnsOfRecordsAreAdded) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Ask("SELECT name, type FROM pragma_table_info('Garten') WHERE name NOT LIKE 'Stamp%'"),
              "ID INTEGER\nUUID VARCHAR(36)\nProjekt_UUID VARCHAR(36)\nName TEXT\nNummer INTEGER\nFlaeche FLOAT\n"
              "Bewaessert BOOL\nAngelegt DATETIME");
    const auto project = Projekt::Create();
    const auto later = Record::First<LaterProjekt>("UUID", ToDb(project->UUID));
    later->Bemerkung = "Schlüssel beim Nachbarn";

    const auto garden = std::make_shared<Garten>();
    garden->Owner = *project;
    garden->Flaeche = 12.5;
    garden->Insert();
    EXPECT_EQ(Record::LoadBelow<Garten>(*project).at(0)->Flaeche, 12.5);
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Ask("SELECT Bemerkung, Flaeche FROM Projekt JOIN Garten ON Projekt_UUID = Projekt.UUID"),
              "Schlüssel beim Nachbarn 12.5");
    EXPECT_TRUE(DeleteProjekt(project));
    EXPECT_EQ(Ask("SELECT count(*) FROM Garten"), "0");
    EXPECT_EQ(Log().find("Fehler"), std::string::npos) << Log();
}

TEST_F(DatabaseFileTest, ProjectsAreLoadedDespiteMissingColumns) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    Projekt::Create()->Bezeichnung = "Altbau";
    {
        SqliteDatabase other(File());
        for (const char* column : {"Projekt DROP COLUMN Kennung", "Projekt DROP COLUMN StampCloudSync",
                                   "Adresse DROP COLUMN Ort", "Notiz DROP COLUMN OwnerUUID", "Raum DROP COLUMN Name"})
            other.Execute(std::string("ALTER TABLE ") + column);
    }
    ASSERT_TRUE(DbManager::InitDBConnection());
    const auto projects = Projekt::LoadAll();
    ASSERT_EQ(projects.size(), 1u);
    projects[0]->Bauherr->Ort = "Köln";
    EXPECT_EQ(Ask("SELECT Bezeichnung, Kennung FROM Projekt"), "Altbau none");
    EXPECT_EQ(Ask("SELECT Ort FROM Adresse WHERE AdressTyp = 1"), "Köln");
    EXPECT_EQ(Log().find("Fehler"), std::string::npos) << Log();
}

TEST_F(DatabaseFileTest, AForeignFileIsKeptAndCanBeReplaced) {
    const fs::path foreign = Folder / "foreign";
    Write(foreign, "");
    SqliteDatabase(foreign).Execute("CREATE TABLE Contacts (Name)");
    std::string withoutProjects = Content(Paths::Assets() / DbManager::DBNAME_BRIMOVA), ofLaterFormat = withoutProjects;
    withoutProjects.replace(withoutProjects.find("TABLE Projekt (ID"), 5, 5, '\x7F');
    // Schema format 9 in the file's header, which SQLite cannot read.
    ofLaterFormat[47] = 9;
    for (const std::string& content : {std::string("a letter to the reader of this file, long enough for one"),
                                       Content(foreign), withoutProjects, ofLaterFormat}) {
        Write(File(), content);
        const auto logged = Log().size();
        EXPECT_FALSE(DbManager::InitDBConnection());
        EXPECT_NE(Log().find("Fehler in OpenDB", logged), std::string::npos);
        EXPECT_EQ(Content(File()), content);
        EXPECT_THROW(std::make_shared<Projekt>()->Insert(), SqliteException);

        EXPECT_TRUE(DbManager::ResetDB());
        std::make_shared<Projekt>()->Insert();
        EXPECT_EQ(Content(DatabaseFile::BackupPath()), content);
    }
}

TEST_F(DatabaseFileTest, ReadableDataOfADamagedFileIsRecovered) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    constexpr int PROJECTS = 60;
    {
        Transaction transaction;
        for (int i = 0; i < PROJECTS; ++i) {
            const auto project = Projekt::Create();
            DbManager::UpdateObject("Projekt", project->UUID,
                                    {{"ProjektBild", ToDb(Blob{std::string(50'000, i == 20 ? 'x' : 'o')})}});
        }
        transaction.Commit();
    }
    std::string sound = Content(File());
    const auto lastNumbers = std::stoul(Ask("SELECT rootpage FROM sqlite_master WHERE name = 'sqlite_sequence'"));
    sound.replace((lastNumbers - 1) * 4096, 4096, 4096, '\x7F');  // recovery must do without the table of row numbers
    const struct {
        const char* what;
        std::size_t from, length;
        int projects, addresses;  // minimum numbers that must be saved
    } CASES[] = {
        {"a preview picture", sound.find(std::string(4000, 'x')), 4096, PROJECTS, 4 * PROJECTS},
        {"some addresses", sound.find("Herr"), 100, PROJECTS, 2 * PROJECTS},
        {"the second half, from within a page", sound.size() / 8192 * 4096 + 100, sound.size(), PROJECTS / 3, 10},
        {"how a table is defined", sound.find("CREATE TABLE Adresse"), 10, PROJECTS, 0},
    };
    for (const auto& [what, from, length, projects, addresses] : CASES) {
        SCOPED_TRACE(what);
        std::string damaged = sound;
        if (length > sound.size() - from)
            damaged.resize(from);
        else
            damaged.replace(from, length, length, '\x7F');
        Write(File(), damaged);
        fs::path put;
        // The first start finds the damage when it opens or reads the file, the second one repairs it.
        for (int start = 0; start < 2; ++start) {
            ASSERT_TRUE(DbManager::InitDBConnection());
            if (!DbManager::DamagedFile.empty()) put = DbManager::DamagedFile;
            Logger::Try("previews", [] { DbManager::SelectTable("Projekt", {}, "ID", "ProjektBild"); });
            Logger::Try("addresses", [] {
                for (const auto& project : Projekt::LoadAll())
                    Record::First<Adresse>("Projekt_UUID", ToDb(project->UUID));
            });
        }
        ASSERT_EQ(put, DatabaseFile::BackupPath());
        EXPECT_EQ(Content(put), damaged);
        EXPECT_EQ(fs::status(File()).permissions(), fs::perms::owner_read | fs::perms::owner_write);
        EXPECT_EQ(Ask("PRAGMA integrity_check"), "ok");
        EXPECT_GE(Projekt::LoadAll().size(), projects);
        EXPECT_GE(std::stoi(Ask("SELECT count(*) FROM Adresse")), addresses);
        EXPECT_TRUE(Projekt::Create());
        ASSERT_TRUE(DbManager::InitDBConnection());
        EXPECT_EQ(DbManager::DamagedFile, "");
    }
}

TEST_F(DatabaseFileTest, SqlOfAFileIsNotTrusted) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_THROW(Ask("SELECT fts3_tokenizer('x', x'0100000000000000')"), SqliteException)
        << "sets the address of a function";
    const fs::path other = Folder / "other";
    Write(other, "");
    Ask("PRAGMA writable_schema = ON");
    // The first text is empty, as in a file that was cut off there.
    for (const std::string& sql :
         {std::string(), "ATTACH '" + other.string() + "' AS other", std::string("CREATE TABLE other.Taken (Name)")})
        DbManager::Connection().Execute("INSERT INTO sqlite_master (type, name, sql) VALUES ('table', 'x', ?)", {sql});
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_NE(DbManager::DamagedFile, "");
    EXPECT_TRUE(fs::is_empty(other));
}

TEST_F(DatabaseFileTest, ADamagedFileStaysUntilItCanBeRepaired) {
    const fs::path inTheWay = fs::path(File()) += ".new";
    const struct {
        const char* damaged;
        bool isOfUse;
    } CASES[] = {{"Notiz", false}, {"Media", true}};
    for (const auto& [table, isOfUse] : CASES) {
        SCOPED_TRACE(table);
        ASSERT_TRUE(DbManager::InitDBConnection());
        std::make_shared<Projekt>()->Insert();
        const auto page =
            std::stoul(Ask("SELECT rootpage FROM sqlite_master WHERE name = '" + std::string(table) + "'"));
        std::string damaged = Content(File());
        damaged.replace((page - 1) * 4096, 4096, 4096, '\x7F');
        Write(File(), damaged);
        SettingsManager::DBDamaged = true;
        fs::create_directory(inTheWay);
        EXPECT_EQ(DbManager::InitDBConnection(), isOfUse);
        EXPECT_FALSE(DbManager::Unreadable);
        EXPECT_TRUE(isOfUse || !DbManager::ResetDB());
        EXPECT_EQ(Content(File()), damaged);

        fs::remove(inTheWay);
        ASSERT_TRUE(DbManager::InitDBConnection());
        EXPECT_NE(DbManager::DamagedFile, "");
        EXPECT_NE(Ask("SELECT count(*) FROM Projekt"), "0");
        EXPECT_EQ(Ask("PRAGMA auto_vacuum"), "2") << "a repaired file shrinks like a new one";
    }
}

TEST_F(DatabaseFileTest, NothingIsLostWithoutASoundTemplate) {
    const fs::path assets = Paths::Assets(), damaged = Folder / "damaged";
    fs::create_directory(damaged);
    std::string content = Content(assets / DbManager::DBNAME_BRIMOVA);
    content.replace(content.size() / 2, 5000, 5000, '\x7F');
    Write(damaged / DbManager::DBNAME_BRIMOVA, content);

    for (const fs::path& other : {Folder / "nowhere", damaged}) {
        SCOPED_TRACE(other);
        Paths::Open("brimova", Folder, other);
        EXPECT_FALSE(DbManager::InitDBConnection());
        EXPECT_FALSE(fs::exists(File()));

        Paths::Open("brimova", Folder, assets);
        ASSERT_TRUE(DbManager::InitDBConnection());
        std::make_shared<Projekt>()->Insert();
        Paths::Open("brimova", Folder, other);
        EXPECT_FALSE(DbManager::ResetDB());
        std::make_shared<Projekt>()->Insert();
        EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "2");
        fs::remove(File());
    }
}

TEST_F(DatabaseFileTest, AResetLeavesNothingOfTheFile) {
    Write(File(), "no database");
    EXPECT_FALSE(DbManager::InitDBConnection());
    EXPECT_TRUE(DbManager::ResetDB());
    EXPECT_EQ(Content(DbManager::DamagedFile), "no database");

    const auto old = std::make_shared<Projekt>();
    old->Insert();
    old->Bezeichnung = "Haus Berger";
    {
        Transaction half;
        EXPECT_FALSE(DbManager::ResetDB());
        half.Commit();
    }
    EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), "Haus Berger");
    EXPECT_TRUE(DbManager::ResetDB());
    EXPECT_EQ(DbManager::DamagedFile, "");
    EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "0");
    for (const auto& file : fs::directory_iterator(Folder)) {
        EXPECT_FALSE(file.path().extension() == ".sdb" && file.path() != File()) << file.path();
        EXPECT_EQ(Content(file.path()).find("Haus Berger"), std::string::npos) << file.path();
    }

    std::make_shared<Projekt>()->Insert();  // gets the row number of the deleted project
    old->Bezeichnung = "Altbau";
    EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), "none");
}

TEST_F(DatabaseFileTest, OnlyWholeCopiesAreKept) {
    const std::string content(300'000, 'x');
    Write(File(), content);
    EXPECT_FALSE(DbManager::InitDBConnection());
    s_hasHardLinks = false;
    {
        const FullDisk disk(200'000);  // has room for the template
        EXPECT_FALSE(DbManager::ResetDB());
    }
    EXPECT_EQ(Content(File()), content);
    EXPECT_FALSE(fs::exists(DatabaseFile::BackupPath()));
    EXPECT_TRUE(DbManager::ResetDB());
    EXPECT_EQ(Content(DbManager::DamagedFile), content);
    s_hasHardLinks = true;
}

TEST_F(DatabaseFileTest, ALinkToTheFileStays) {
    const fs::path drive = Folder / "drive", away = Folder / "away", target = drive / "projects.sdb";
    ASSERT_TRUE(DbManager::InitDBConnection());
    std::make_shared<Projekt>()->Insert();
    fs::create_directory(drive);
    fs::rename(File(), target);
    fs::create_symlink("drive/projects.sdb", File());
    const fs::path others[] = {drive / "projects-1.sdb", drive / "Zq_BRIMOVA-1.sdb"};  // of the user, of a colleague
    for (const fs::path& other : others) Write(other, "another file");
    ASSERT_TRUE(DbManager::InitDBConnection());

    fs::rename(drive, away);  // the drive is disconnected
    EXPECT_FALSE(DbManager::ResetDB());
    EXPECT_FALSE(DbManager::InitDBConnection());
    fs::rename(away, drive);
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "1");
    s_ownsFiles = false;
    SettingsManager::DBDamaged = true;
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_NE(DbManager::DamagedFile, "");
    EXPECT_TRUE(DbManager::ResetDB());
    s_ownsFiles = true;
    EXPECT_EQ(SqliteDatabase(target).Execute("SELECT * FROM Projekt").size(), 0u);

    Write(target, "no database");
    EXPECT_FALSE(DbManager::InitDBConnection());
    EXPECT_TRUE(DbManager::ResetDB());
    EXPECT_EQ(Content(DbManager::DamagedFile), "no database");
    EXPECT_TRUE(fs::is_symlink(File()));
    for (const fs::path& other : others) EXPECT_EQ(Content(other), "another file");
}

TEST_F(DatabaseFileTest, DeletingPhotosNeedsLittleSpace) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    Ask("INSERT INTO Media (UUID, StampCreate, Content) VALUES ('', '', randomblob(1000000))");
    const Transaction transaction;
    Ask("DELETE FROM Media");
    EXPECT_LT(fs::file_size(File().string() + "-journal"), 100'000) << "a user with a full disk cannot make room";
}

TEST_F(DatabaseFileTest, ATemporaryFailureDoesNotReplaceTheFile) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    std::make_shared<Projekt>()->Insert();
    DbManager::Connection().Execute("PRAGMA max_page_count = 1");  // no further page fits, as on a full disk
    const auto large = std::make_shared<Projekt>();
    large->Bezeichnung = std::string(500'000, 'x');
    try {
        large->Insert();
        FAIL();
    } catch (const SqliteException& full) {
        EXPECT_EQ(SqliteException::NotStored(full).en,
                  "The change could not be saved. The storage of this device is full. Make some room.");
    }

    const auto patience = std::exchange(SqliteDatabase::BusyTimeout, 10);
    {
        SqliteDatabase other(File());
        other.Execute("BEGIN EXCLUSIVE");
        EXPECT_FALSE(DbManager::InitDBConnection());
        EXPECT_EQ(DbManager::Failure.en, "Another program is using the project data. Close it.");
        EXPECT_FALSE(DbManager::Unreadable);
        EXPECT_FALSE(DbManager::ResetDB());
    }
    SqliteDatabase::BusyTimeout = patience;
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Ask("SELECT count(*) FROM Projekt"), "1");
}

TEST_F(DatabaseFileTest, ShrinksWhenDataIsDeleted) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    SqliteDatabase& database = DbManager::Connection();
    const auto fill = [&] {
        database.Execute("INSERT INTO Media (UUID, Owner_UUID, Content, StampCreate) VALUES ('m', 'o', ?, 's')",
                         {Blob{std::string(20'000'000, 'o')}});
    };
    const auto growsByDeleting = [&] {
        const auto size = fs::file_size(File());
        const auto project = Projekt::Create();
        DbManager::UpdateObject("Projekt", project->UUID, {{"ProjektBild", ToDb(Blob{std::string(1'000'000, 'o')})}});
        project->Delete();
        EXPECT_TRUE(DbManager::VaccumTable());
        return fs::file_size(File()) > size + 100'000;
    };
    EXPECT_EQ(Ask("PRAGMA temp_store"), "2") << "nested transactions need room on a full disk";
    fill();
    EXPECT_FALSE(growsByDeleting());

    // Files of older versions do not shrink by themselves.
    for (const char* sql : {"PRAGMA auto_vacuum = NONE", "VACUUM"}) database.Execute(sql);
    EXPECT_TRUE(growsByDeleting()) << "VACUUM has rewritten all photos for little free space";
    database.Execute("DELETE FROM Media");
    database.Begin();
    EXPECT_FALSE(DbManager::VaccumTable()) << "VACUUM is not possible in a transaction";
    database.Rollback();
    EXPECT_EQ(Ask("PRAGMA temp_store"), "2") << "temporary data is in memory again";
    EXPECT_TRUE(DbManager::VaccumTable());
    EXPECT_LT(fs::file_size(File()), 1'000'000);
    fill();
    EXPECT_FALSE(growsByDeleting()) << "after VACUUM, the file shrinks like a new one";

    const WriteProtected file;
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_TRUE(DbManager::Shrink()) << "a write-protected file is no error";
}

TEST_F(DatabaseFileTest, ACopyContainsChangesMadeMeanwhile) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    SqliteDatabase& database = DbManager::Connection();
    database.Execute("INSERT INTO Media (UUID, Content, StampCreate) VALUES ('m', zeroblob(20000000), 's')");
    const fs::path file = Folder / "copy.sdb";
    Write(file, "");
    {
        SqliteDatabase::Copy copy(database, file);
        EXPECT_FALSE(copy.Advance());
        database.Execute("INSERT INTO Projekt (UUID, Bezeichnung, StampCreate) VALUES ('p', 'late', 's')");
        while (!copy.Advance()) {
        }
    }
    SqliteDatabase copied(file);
    EXPECT_EQ(TextOf(copied.Execute("PRAGMA integrity_check").at(0)[0].second), "ok");
    EXPECT_EQ(TextOf(copied.Execute("SELECT Bezeichnung FROM Projekt").at(0)[0].second), "late");
    EXPECT_EQ(copied.Execute("SELECT 1 FROM Media WHERE length(Content) = 20000000").size(), 1u);
}

TEST_F(DatabaseFileTest, AnOlderFileIsOpenedOnceItIsWritable) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    Projekt::Create();
    DbManager::Connection().Execute("ALTER TABLE Projekt DROP COLUMN BauflaechenGroesse");
    const std::string before = Content(File());
    {
        const WriteProtected file;
        EXPECT_FALSE(DbManager::InitDBConnection());
        EXPECT_FALSE(DbManager::IsOpen());
        EXPECT_EQ(Content(File()), before);
    }
    ASSERT_TRUE(DbManager::InitDBConnection());
    EXPECT_EQ(Projekt::LoadAll().size(), 1u);
}

TEST_F(DatabaseFileTest, AnInMemoryDatabaseLeavesTheFileAlone) {
    ASSERT_TRUE(DbManager::InitDBConnection());
    const auto own = Projekt::Create();
    const std::string before = Content(File());
    {
        const DbManager::InMemoryDatabase scratch;
        EXPECT_TRUE(Projekt::LoadAll().empty());
        const auto other = Projekt::Create();
        other->Bezeichnung = "Probe";
        EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), "Probe");
        EXPECT_EQ(Content(File()), before);
    }
    EXPECT_EQ(Ask("SELECT Bezeichnung FROM Projekt"), *own->Bezeichnung);
    EXPECT_EQ(Content(File()), before);
}
