#include "data/DbManager.h"

#include <algorithm>
#include <memory>

#include "core/Logger.h"
#include "core/MainManager.h"
#include "core/Messages.h"
#include "core/SettingsManager.h"
#include "data/DatabaseFile.h"
#include "data/Schema.h"
#include "data/StoredValue.h"
#include "data/Transaction.h"
#include "engine/device/Paths.h"

namespace fs = std::filesystem;

namespace {

std::unique_ptr<SqliteDatabase> s_connection;
SqliteException s_whyClosed("SQLite database is not open.");  // thrown by every access without a connection

// If the file in the data folder is a link, say to another drive, returns the file to which it leads.
fs::path File() {
    const fs::path file = Paths::Data() / DbManager::DBNAME_BRIMOVA;
    if (!fs::is_symlink(file)) return file;
    std::error_code broken;
    const fs::path target = fs::canonical(file, broken);
    if (broken) throw SqliteException("The link to the database file is broken.", "", SqliteException::Cause::Gone);
    return target;
}

int Number(SqliteDatabase& database, const std::string& query) {
    return FromDb<int>(database.Execute(query).at(0).at(0).second);
}

// Throws if the file belongs to another program, before anything is written to it.
void Check(SqliteDatabase& database) {
    if (Number(database, "SELECT count(*) FROM sqlite_master") &&
        !Number(database, "SELECT count(*) FROM sqlite_master WHERE name = 'Projekt'"))
        throw SqliteException("The database file is not one of this app.", "", SqliteException::Cause::Unreadable);
}

void CreateTables() {
    for (const std::string& statement : TableDefinition())
        Logger::Try("CreateTable", [&] { s_connection->Execute(statement); });
}

void UpdateDB() {
    while (true) {
        const int version = std::max(Number(*s_connection, "PRAGMA user_version"), 0) + 1;  // negative in damaged files
        if (version > SCHEMA_VERSION) break;
        Transaction transaction;
        Migrate(*s_connection, version);
        transaction.Commit();
        Logger::LogUI("Update der Datenbank auf Version " + std::to_string(version) + " ausgeführt!", StatusType::Info);
    }
    Transaction transaction;
    Complete(*s_connection);
    Record::CompleteFile(*s_connection);
    transaction.Commit();
}

// Runs once for each installation: older versions have stored Raum.Beheizt as 'True' and 'False'.
void FixDB() {
    if (SettingsManager::DBFixRaumBool) return;
    Logger::Try("FixDB", [] {
        Transaction transaction;
        s_connection->Execute("UPDATE Raum SET Beheizt = '1' WHERE Beheizt = 'True'");
        s_connection->Execute("UPDATE Raum SET Beheizt = '0' WHERE Beheizt = 'False'");
        s_connection->Execute("UPDATE Projekt SET StampEdit = ?", {ToDb(DateTime::Now())});
        transaction.Commit();
        SettingsManager::DBFixRaumBool = true;
    });
}

// Scans the tables that the project list needs, so that damage in them is found at the start.
void ReadProjects() {
    for (const std::string table : {"Projekt", "Adresse", "Notiz"})
        s_connection->Execute("SELECT max(StampEdit) FROM " + table);
}

void Open() {
    auto database = std::make_unique<SqliteDatabase>(File());
    database->OnDamage = [] { SettingsManager::DBDamaged = true; };
    Check(*database);
    database->Execute("PRAGMA journal_mode = DELETE");  // keeps all data in this file, which other programs read
    database->Execute("PRAGMA cache_size = -16384");    // 16 MiB: opening a house scans the rows of all houses
    database->Execute("PRAGMA temp_store = MEMORY");    // sorting and nested transactions need no room on the disk
    // With less, the deleted journal could be back after a power cut, and undo the last entry. But in a folder that
    // cannot be flushed, such as one that VirtualBox shares, SQLite would report each stored entry as failed.
    const std::error_code refused = DatabaseFile::Flush(File().parent_path());
    if (!refused) database->Execute("PRAGMA synchronous = EXTRA");
    // Debian's SQLite overwrites deleted data, for which a nearly full disk has no room.
    database->Execute("PRAGMA secure_delete = FAST");
    s_connection = std::move(database);
    CreateTables();
    // If a write-protected file of an older version cannot be updated, opening it fails: its tables lack columns that
    // records read. In other files, a failure is only logged.
    if (s_connection->IsReadOnly())
        UpdateDB();
    else
        Logger::Try("UpdateDB", UpdateDB);
    CreateTables();  // restores the index of a table that UpdateDB has rebuilt
    Logger::Try("ReadDB", ReadProjects);
}

// Repairs a damaged file and opens it. If the repair fails, say on a full disk, opens the damaged file itself, provided
// that its projects can be read.
void OpenDamaged() {
    s_connection.reset();
    std::exception_ptr why;
    try {
        DatabaseFile::Repair(File());
        DbManager::DamagedFile = DatabaseFile::BackupPath();
        SettingsManager::DBDamaged = false;
    } catch (const std::exception& error) {
        Logger::LogUI(std::string("Fehler in MendDB: ") + error.what(), StatusType::Error);
        DbManager::Failure = SqliteException::ReasonOf(error);
        why = std::current_exception();
    }
    try {
        Open();
        if (why) ReadProjects();
    } catch (const SqliteException&) {
        s_connection.reset();
        if (why) std::rethrow_exception(why);
        throw;
    }
}

// Called when the open file turns out to be damaged, most likely in a picture, as pictures are not read at the start.
void TellOfDamage() {
    if (SettingsManager::DBDamaged) return;
    SettingsManager::DBDamaged = true;
    Tell({"Ein Teil der Projektdaten ist beschädigt. Starten Sie die App neu: Dann rettet sie alles, was lesbar ist.",
          "A part of the project data is damaged. Start the app again: it will then save all that can be read."},
         {"Daten beschädigt", "Data damaged"});
}

SqliteDatabase& Opened() {
    if (!s_connection) throw s_whyClosed;
    return *s_connection;
}

// Whether changes stay in memory, as automatic corrections do while a house is loaded from a write-protected file.
bool StaysInMemory() { return MainManager::InitPhase && DbManager::IsReadOnly(); }

// Updates the row that has the value `row` in `column`.
void Update(const std::string& table, const char* column, const DbValue& row, const DataRow& changes) {
    if (StaysInMemory()) return;
    std::string assignments;
    std::vector<DbValue> values;
    for (const auto& [name, value] : changes) {
        assignments += (assignments.empty() ? "" : ", ") + name + " = ?";
        values.push_back(value);
    }
    values.push_back(row);
    Opened().Execute("UPDATE " + table + " SET " + assignments + " WHERE " + column + " = ?", values);
    if (!Opened().ChangedRows()) throw SqliteException("The row to be changed is not in the table " + table + ".");
}

std::string Where(const DataRow& columns, std::vector<DbValue>& values) {
    std::string text;
    for (const auto& [column, value] : columns) {
        text += (text.empty() ? " WHERE " : " AND ") + column + " = ?";
        values.push_back(value);
    }
    return text;
}

}

bool DbManager::Try(const std::string& operation, const std::function<void()>& action) {
    return Logger::Try(operation, [&] {
        try {
            action();
        } catch (const std::exception& why) {
            const auto* known = dynamic_cast<const SqliteException*>(&why);
            Failure = SqliteException::ReasonOf(why);
            if (!IsOpen() && known) s_whyClosed = *known;
            if (!IsOpen() && known && known->Why == SqliteException::Cause::Unreadable && fs::exists(File()))
                Unreadable = true;
            throw;
        }
    });
}

bool DbManager::InitDBConnection() {
    s_connection.reset();
    DamagedFile.clear();
    Unreadable = false;
    return Try("OpenDB", [] {
        if (!fs::exists(File())) DatabaseFile::Make(File(), DatabaseFile::Old::BackedUp);
        try {
            if (!SettingsManager::DBDamaged) Open();  // sets DBDamaged, through OnDamage, if it finds damage
        } catch (const SqliteException&) {
            s_connection.reset();
            if (!SettingsManager::DBDamaged) throw;
        }
        if (SettingsManager::DBDamaged) OpenDamaged();
        FixDB();
        s_connection->OnDamage = TellOfDamage;
    });
}

bool DbManager::ResetDB() {
    if (InTransaction() || !(IsOpen() || Unreadable)) return false;
    return Try("DeleteDB", [] {
        DatabaseFile::Make(File(), Unreadable ? DatabaseFile::Old::BackedUp : DatabaseFile::Old::Deleted);
        s_connection.reset();  // after Make: if that throws, the old file stays in use
        DamagedFile = Unreadable ? DatabaseFile::BackupPath() : fs::path();
        Unreadable = false;
        SettingsManager::DBDamaged = false;
        Open();
        s_connection->OnDamage = TellOfDamage;
        Record::MarkDeletedRecords();  // old records would write into new rows with the same number
    });
}

bool DbManager::Shrink() {
    return Logger::Try("Shrink", [] {
        if (IsReadOnly()) return;
        // In steps of 2 MB, or of 80 KB on a nearly full disk: each needs up to twice as much free space.
        const auto empty = [] { return Number(Connection(), "PRAGMA freelist_count"); };
        while (const int before = empty()) {
            const bool isFull = fs::space(File().parent_path()).available < 5'000'000;
            Connection().Execute(isFull ? "PRAGMA incremental_vacuum(20)" : "PRAGMA incremental_vacuum(500)");
            if (empty() == before) break;  // an older file, which only VACUUM can shrink
        }
    });
}

bool DbManager::VaccumTable() {
    Shrink();
    const bool done = Logger::Try("VaccumTable", [] {
        constexpr int SHARE = 10;
        const int pages = Number(Connection(), "PRAGMA page_count"),
                  empty = Number(Connection(), "PRAGMA freelist_count");
        if (empty <= pages / SHARE) return;
        const std::uintmax_t left = fs::file_size(File()) / pages * (pages - empty);
        if (fs::space(File().parent_path()).available < 2 * left) return;  // the most that VACUUM needs
        Connection().Execute("PRAGMA auto_vacuum = INCREMENTAL");
        Connection().Execute("PRAGMA temp_store = FILE");  // VACUUM copies the whole file there, with all photos
        Connection().Execute("VACUUM");
    });
    // Also after a failure: on a full disk, nested transactions need the memory most.
    return Logger::Try("VaccumTable", [] { Connection().Execute("PRAGMA temp_store = MEMORY"); }) && done;
}

DbManager::InMemoryDatabase::InMemoryDatabase() {
    if (InTransaction()) throw std::logic_error("a transaction is open on the file");
    auto memory = std::make_unique<SqliteDatabase>(":memory:");
    MakeDatabase(*memory);
    Record::CompleteFile(*memory);
    m_file = std::exchange(s_connection, std::move(memory));
}

DbManager::InMemoryDatabase::~InMemoryDatabase() { s_connection = std::move(m_file); }

bool DbManager::IsOpen() { return s_connection != nullptr; }
bool DbManager::IsReadOnly() { return Opened().IsReadOnly(); }
bool DbManager::InTransaction() { return s_connection && s_connection->Depth(); }

SqliteDatabase& DbManager::Connection() {
    Transaction::WritePending();
    return Opened();
}

DataTable DbManager::SelectTable(const std::string& table, const DataRow& where, const std::string& order,
                                 const std::string& columns) {
    std::vector<DbValue> values;
    const std::string condition = Where(where, values);
    return Connection().Execute("SELECT " + columns + " FROM " + table + condition + " ORDER BY " + order, values);
}

DateTime DbManager::InsertObject(const std::string& table, DataRow row) {
    const DateTime now = DateTime::Now();
    for (const char* stamp : {"StampCreate", "StampEdit", "StampAdded"})
        if (!row[stamp].index()) row.emplace_back(stamp, ToDb(now));
    if (!StaysInMemory()) Opened().Insert(table, row);
    return now;
}

int DbManager::LastRow() { return Opened().LastRow(); }

void DbManager::UpdateObject(const std::string& table, const Guid& row, const DataRow& changes) {
    Update(table, "UUID", ToDb(row), changes);
}

void DbManager::UpdateObject(const std::string& table, int row, const DataRow& changes) {
    Update(table, "ID", row, changes);
}

void DbManager::Delete(const std::string& table, const DataRow& where) {
    if (where.empty()) throw std::invalid_argument("Delete would empty the table " + table);
    std::vector<DbValue> values;
    const std::string condition = Where(where, values);
    Connection().Execute("DELETE FROM " + table + condition, values);
}

void DbManager::DeleteObject(const std::string& table, int row) {
    if (StaysInMemory()) return;
    Opened().Execute("DELETE FROM " + table + " WHERE ID = ?", {row});
    if (!Opened().ChangedRows()) throw SqliteException("The row to be deleted is not in the table " + table + ".");
}
