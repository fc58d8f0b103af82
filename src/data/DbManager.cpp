#include "data/DbManager.h"

#include <fcntl.h>
#include <unistd.h>

#include <memory>

#include "core/Logger.h"
#include "core/SettingsManager.h"
#include "data/Schema.h"
#include "data/StoredValue.h"
#include "data/Transaction.h"
#include "engine/device/Paths.h"

namespace fs = std::filesystem;

namespace {

std::unique_ptr<SqliteDatabase> s_connection;

void Flush(const fs::path& path) {
    const int file = open(path.c_str(), O_RDONLY);
    fsync(file);
    close(file);
}

// A copy of the template beside the place where the file belongs, complete before anything else happens.
fs::path CopyTemplate(const fs::path& file) {
    fs::path copy = file;
    copy += ".new";
    fs::copy_file(Paths::Assets() / DbManager::DBNAME_BRIMOVA, copy, fs::copy_options::overwrite_existing);
    fs::permissions(copy, fs::perms::owner_read | fs::perms::owner_write);
    Flush(copy);
    return copy;
}

void PutInPlace(const fs::path& copy, const fs::path& file) {
    fs::path journal = file;
    journal += "-journal";
    fs::remove(journal);  // SQLite would play that of the old file back into the new one
    fs::rename(copy, file);
    Flush(file.parent_path());
}

int Number(SqliteDatabase& database, const std::string& query) {
    return FromDb<int>(database.Execute(query).at(0).at(0).second);
}

// Nothing is written into a file that is damaged or belongs to something else.
void Check(SqliteDatabase& database) {
    const std::string state = TextOf(database.Execute("PRAGMA quick_check(1)").at(0).at(0).second);
    if (state != "ok") throw SqliteException("The database file is damaged: " + state);
    if (Number(database, "SELECT count(*) FROM sqlite_master") &&
        !Number(database, "SELECT count(*) FROM sqlite_master WHERE name = 'Projekt'"))
        throw SqliteException("The database file is not one of this app.");
}

void CreateTables() {
    for (const std::string& statement : TableDefinition())
        Logger::Try("CreateTable", [&] { s_connection->Execute(statement); });
}

void UpdateDB() {
    Logger::Try("UpdateDB", [] {
        while (true) {
            const int version = Number(*s_connection, "PRAGMA user_version") + 1;
            if (version > SCHEMA_VERSION) break;
            Transaction transaction;
            Migrate(*s_connection, version);
            transaction.Commit();
            Logger::LogUI("Update der Datenbank auf Version " + std::to_string(version) + " ausgeführt!",
                          StatusType::Info);
        }
        Transaction transaction;
        IndexLinks(*s_connection);
        transaction.Commit();
    });
}

// Once for each installation: older versions have stored the heating of rooms as words.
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

void Open(const fs::path& file) {
    auto database = std::make_unique<SqliteDatabase>(file);
    Check(*database);
    database->Execute("PRAGMA journal_mode = DELETE");  // the bare file is uploaded and read elsewhere
    database->Execute("PRAGMA temp_store = MEMORY");
    s_connection = std::move(database);
    DbManager::VaccumTable();
    CreateTables();
    UpdateDB();
    CreateTables();  // a table that was rebuilt has lost its index
}

SqliteDatabase& Opened() {
    if (!s_connection) throw SqliteException("SQLite database is not open.");
    return *s_connection;
}

// One row, found by one column.
void Update(const std::string& table, const char* column, const DbValue& row, const DataRow& changes) {
    std::string assignments;
    std::vector<DbValue> values;
    for (const auto& [name, value] : changes) {
        assignments += (assignments.empty() ? "" : ", ") + name + " = ?";
        values.push_back(value);
    }
    values.push_back(row);
    Opened().Execute("UPDATE " + table + " SET " + assignments + " WHERE " + column + " = ?", values);
    if (!Opened().Changed()) throw SqliteException("The row to be changed is not in the table " + table + ".");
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

bool DbManager::InitDBConnection() {
    s_connection.reset();
    return Logger::Try("OpenDB", [] {
        const fs::path file = Paths::Data() / DBNAME_BRIMOVA;
        if (!fs::exists(file)) PutInPlace(CopyTemplate(file), file);
        Open(file);
        FixDB();
    });
}

bool DbManager::ResetDB() {
    if (!s_connection || s_connection->Depth()) return false;
    return Logger::Try("DeleteDB", [] {
        const fs::path file = Paths::Data() / DBNAME_BRIMOVA;
        PutInPlace(CopyTemplate(file), file);
        s_connection.reset();  // not before: when that fails the old file stays in use
        Open(file);
    });
}

bool DbManager::VaccumTable() {
    return Logger::Try("VaccumTable", [] {
        if (Number(Connection(), "PRAGMA freelist_count")) Connection().Execute("VACUUM");
    });
}

bool DbManager::IsOpen() { return s_connection != nullptr; }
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
    std::string columns, places;
    std::vector<DbValue> values;
    for (auto& [column, value] : row) {
        columns += (columns.empty() ? "" : ", ") + column;
        places += places.empty() ? "?" : ", ?";
        values.push_back(std::move(value));
    }
    Opened().Execute("INSERT INTO " + table + " (" + columns + ") VALUES (" + places + ")", values);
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
    Opened().Execute("DELETE FROM " + table + " WHERE ID = ?", {row});
    if (!Opened().Changed()) throw SqliteException("The row to be deleted is not in the table " + table + ".");
}
