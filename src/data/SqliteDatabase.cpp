#include "data/SqliteDatabase.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>

namespace {

int Bind(sqlite3_stmt* statement, int place, const DbValue& value) {
    if (auto* text = std::get_if<std::string>(&value))
        return sqlite3_bind_text(statement, place, text->data(), int(text->size()), SQLITE_STATIC);
    if (auto* number = std::get_if<int>(&value)) return sqlite3_bind_int(statement, place, *number);
    if (auto* number = std::get_if<double>(&value)) return sqlite3_bind_double(statement, place, *number);
    if (auto* bytes = std::get_if<Blob>(&value))
        return sqlite3_bind_blob64(statement, place, bytes->Bytes.data(), bytes->Bytes.size(), SQLITE_STATIC);
    return sqlite3_bind_null(statement, place);
}

DbValue ValueOf(sqlite3_stmt* statement, int column) {
    const auto bytes = [&](const void* data) {
        return std::string(static_cast<const char*>(data), sqlite3_column_bytes(statement, column));
    };
    switch (sqlite3_column_type(statement, column)) {
        case SQLITE_INTEGER: return sqlite3_column_int(statement, column);
        case SQLITE_FLOAT: return sqlite3_column_double(statement, column);
        case SQLITE_TEXT: return bytes(sqlite3_column_text(statement, column));
        case SQLITE_BLOB: {
            const void* data = sqlite3_column_blob(statement, column);
            return Blob{data ? bytes(data) : std::string()};
        }
        default: return {};
    }
}

// Returns `cause` if the path still leads to the open file. If not, SQLite says that the file is write-protected or
// damaged.
SqliteException::Cause UnlessMoved(sqlite3* handle, SqliteException::Cause cause) {
    std::error_code unknown;  // set if a network drive does not answer, but it may do so before the next check
    if (!std::filesystem::exists(sqlite3_db_filename(handle, "main"), unknown) && unknown)
        return SqliteException::Cause::Other;
    int hasMoved = 0;
    sqlite3_file_control(handle, "main", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
    return hasMoved ? SqliteException::Cause::Gone : cause;
}

// Whether the disk is write-protected, as after a fault. SQLite does not tell, and newer kernels tell only when
// something is written.
bool IsDiskReadOnly(const std::filesystem::path& file) {
    const int unnamed = open(file.parent_path().c_str(), O_TMPFILE | O_WRONLY | O_CLOEXEC, 0600);
    if (unnamed < 0) return errno == EROFS;
    close(unnamed);
    return false;
}

SqliteException::Cause CauseOf(sqlite3* handle) {
    switch (sqlite3_errcode(handle)) {
        case SQLITE_BUSY:
        case SQLITE_LOCKED: return SqliteException::Cause::Busy;
        case SQLITE_FULL: return SqliteException::Cause::Full;
        case SQLITE_READONLY:
            if (sqlite3_db_readonly(handle, "main")) return SqliteException::Cause::ReadOnly;
            return UnlessMoved(handle, SqliteException::Cause::Other);  // Other: only the folder is write-protected
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB: return UnlessMoved(handle, SqliteException::Cause::Unreadable);
        case SQLITE_ERROR:  // only its message tells of a damaged header
            if (std::string_view(sqlite3_errmsg(handle)) != "unsupported file format") break;
            return SqliteException::Cause::Unreadable;
        case SQLITE_CANTOPEN:
        case SQLITE_IOERR:
            if (sqlite3_extended_errcode(handle) == SQLITE_IOERR_SHORT_READ) return SqliteException::Cause::Unreadable;
            if (const int error = sqlite3_system_errno(handle); error == ENOSPC || error == EDQUOT)
                return SqliteException::Cause::Full;
            if (IsDiskReadOnly(sqlite3_db_filename(handle, "main"))) return SqliteException::Cause::ReadOnly;
            return UnlessMoved(handle, SqliteException::Cause::Other);
    }
    return SqliteException::Cause::Other;
}

}

I18n_String SqliteException::ForUser(Cause cause, const std::string& reason) {
    if (cause == Cause::Busy)
        return {"Ein anderes Programm benutzt gerade die Projektdaten. Schließen Sie es.",
                "Another program is using the project data. Close it."};
    if (cause == Cause::Full)
        return {"Der Speicher dieses Geräts ist voll. Schaffen Sie Platz.",
                "The storage of this device is full. Make some room."};
    if (cause == Cause::ReadOnly)
        return {
            "Die Datei mit den Projektdaten ist schreibgeschützt. Heben Sie den Schutz auf und starten Sie die App "
            "neu.",
            "The file with the project data is write-protected. Remove the protection and start the app again."};
    if (cause == Cause::Gone)
        return {
            "Die Datei mit den Projektdaten ist nicht erreichbar. Prüfen Sie, ob sie verschoben oder ihr Laufwerk "
            "getrennt wurde, und starten Sie die App neu.",
            "The file with the project data cannot be reached. Check whether it was moved or its drive was "
            "disconnected, and start the app again."};
    return {"Technischer Grund: " + reason, "Technical reason: " + reason};
}

I18n_String SqliteException::ReasonOf(const std::exception& why) {
    const auto* known = dynamic_cast<const SqliteException*>(&why);
    return known ? known->Reason : why.what();
}

I18n_String SqliteException::NotStored(const std::exception& why) {
    const I18n_String reason = ReasonOf(why);
    return {"Die Änderung konnte nicht gespeichert werden. " + reason.de,
            "The change could not be saved. " + reason.en};
}

const DbValue& DataRow::operator[](std::string_view column) const {
    static const DbValue none;
    auto found = std::ranges::find(*this, column, &value_type::first);
    return found == end() ? none : found->second;
}

SqliteDatabase::SqliteDatabase(const std::filesystem::path& file) {
    if (sqlite3_open_v2(file.c_str(), &m_handle, SQLITE_OPEN_READWRITE, nullptr) != SQLITE_OK) {
        const std::string reason = sqlite3_errmsg(m_handle);
        sqlite3_close(m_handle);
        throw SqliteException("Could not open database file: " + file.string() + " (" + reason + ")");
    }
    // Otherwise, the SQL of a malicious file can run any machine code in Debian's SQLite.
    sqlite3_db_config(m_handle, SQLITE_DBCONFIG_ENABLE_FTS3_TOKENIZER, 0, nullptr);
    WaitAgain();
}

SqliteDatabase::~SqliteDatabase() {
    for (const auto& [sql, statement] : m_statements) sqlite3_finalize(statement);
    sqlite3_close(m_handle);
}

// A prepared statement in use. Takes it from the cache or compiles it, and returns it to the cache afterwards. If
// nested loops use the same statement twice at once, the cache keeps only one.
class SqliteDatabase::Statement {
public:
    Statement(SqliteDatabase& database, std::string_view sql) : m_database(database), m_sql(sql) {
        if (const auto kept = database.m_statements.find(m_sql); kept != database.m_statements.end()) {
            Handle = kept->second;
            database.m_statements.erase(kept);
        } else if (sqlite3_prepare_v2(database.m_handle, m_sql.data(), int(m_sql.size()), &Handle, nullptr) !=
                   SQLITE_OK) {
            database.Fail(sql);
        }
    }
    ~Statement() {
        sqlite3_reset(Handle);
        sqlite3_clear_bindings(Handle);
        if (!m_database.m_statements.emplace(m_sql, Handle).second) sqlite3_finalize(Handle);
    }
    Statement(const Statement&) = delete;

    sqlite3_stmt* Handle = nullptr;

private:
    SqliteDatabase& m_database;
    const std::string m_sql;
};

void SqliteDatabase::Read(std::string_view sql, const std::vector<DbValue>& values,
                          const std::function<void(const DataRow&)>& take) {
    const Statement statement(*this, sql);
    sqlite3_stmt* const handle = statement.Handle;
    if (m_depth && sqlite3_get_autocommit(m_handle) && !sqlite3_stmt_readonly(handle))
        throw SqliteException("Not stored, the transaction has failed before: " + std::string(sql));

    for (int i = 0; i < int(values.size()); ++i)
        if (Bind(handle, i + 1, values[i]) != SQLITE_OK) Fail(sql);

    DataRow row;
    int result;
    while ((result = sqlite3_step(handle)) == SQLITE_ROW) {
        const int columns = sqlite3_column_count(handle);
        if (int(row.size()) != columns) {
            row.clear();
            for (int i = 0; i < columns; ++i) row.emplace_back(sqlite3_column_name(handle, i), DbValue());
        }
        for (int i = 0; i < columns; ++i) row[i].second = ValueOf(handle, i);
        take(row);
    }
    if (result != SQLITE_DONE) Fail(sql);
}

DataTable SqliteDatabase::Execute(std::string_view sql, const std::vector<DbValue>& values) {
    DataTable rows;
    Read(sql, values, [&](const DataRow& row) { rows.push_back(row); });
    return rows;
}

void SqliteDatabase::Insert(const std::string& table, const DataRow& row, const char* how) {
    std::string columns, places;
    std::vector<DbValue> values;
    for (const auto& [column, value] : row) {
        columns += (columns.empty() ? "" : ", ") + column;
        places += places.empty() ? "?" : ", ?";
        values.push_back(value);
    }
    Execute(std::string(how) + " INTO " + table + " (" + columns + ") VALUES (" + places + ")", values);
}

bool SqliteDatabase::IsReadOnly() const { return sqlite3_db_readonly(m_handle, "main") == 1; }
void SqliteDatabase::WaitAgain() { sqlite3_busy_timeout(m_handle, BusyTimeout); }

int SqliteDatabase::ChangedRows() const { return sqlite3_changes(m_handle); }
int SqliteDatabase::LastRow() const { return int(sqlite3_last_insert_rowid(m_handle)); }

void SqliteDatabase::Begin() {
    // After SQLite has rolled back the outer transaction, a savepoint would begin a new one and store a part of the
    // changes.
    if (m_depth && sqlite3_get_autocommit(m_handle))
        throw SqliteException("No transaction can begin in one that has failed.");
    Execute(m_depth ? "SAVEPOINT inner" : "BEGIN IMMEDIATE TRANSACTION");
    ++m_depth;
}

void SqliteDatabase::Commit() {
    if (sqlite3_get_autocommit(m_handle)) throw SqliteException("The transaction cannot be committed, it has failed.");
    Execute(m_depth > 1 ? "RELEASE inner" : "COMMIT TRANSACTION");
    --m_depth;
}

void SqliteDatabase::Rollback() {
    const bool isInner = --m_depth > 0;
    if (sqlite3_get_autocommit(m_handle)) return;  // SQLite has already rolled back
    sqlite3_exec(m_handle, isInner ? "ROLLBACK TO inner; RELEASE inner" : "ROLLBACK TRANSACTION", nullptr, nullptr,
                 nullptr);
}

void SqliteDatabase::Fail(std::string_view sql) {
    const SqliteException error(sqlite3_errmsg(m_handle), sql, CauseOf(m_handle));
    if (error.Why == SqliteException::Cause::Busy) sqlite3_busy_timeout(m_handle, 0);
    if (OnDamage && error.Why == SqliteException::Cause::Unreadable) OnDamage();
    throw error;
}

SqliteDatabase::Copy::Copy(SqliteDatabase& from, const std::filesystem::path& to)
    : m_to(to), m_backup(nullptr, sqlite3_backup_finish) {
    m_to.Execute("PRAGMA journal_mode = OFF");
    m_to.Execute("PRAGMA synchronous = OFF");
    m_backup.reset(sqlite3_backup_init(m_to.m_handle, "main", from.m_handle, "main"));
}

bool SqliteDatabase::Copy::Advance() {
    constexpr int PAGES = 2000;  // 8 MB in each step
    const int result = sqlite3_backup_step(m_backup.get(), PAGES);
    if (result == SQLITE_OK) return false;
    m_backup.reset();  // passes the error to m_to
    if (result != SQLITE_DONE) m_to.Fail("backup");
    return true;
}
