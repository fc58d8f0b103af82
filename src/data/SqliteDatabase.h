#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "base/I18n.h"

struct sqlite3;
struct sqlite3_backup;
struct sqlite3_stmt;

// Binary data, such as an encoded picture.
struct Blob {
    std::string Bytes;

    bool operator==(const Blob&) const = default;
};
using DbValue = std::variant<std::monostate, int, double, std::string, Blob>;

// Columns with their values, in order: a row that was read, values to write, or values by which to find rows.
class DataRow : public std::vector<std::pair<std::string, DbValue>> {
public:
    using vector::vector;
    using vector::operator[];

    const DbValue& operator[](std::string_view column) const;  // NULL if the row lacks the column
};
using DataTable = std::vector<DataRow>;

// An error of the database, with texts for the log and for the user.
class SqliteException : public std::runtime_error {
public:
    enum class Cause {
        Other,
        Busy,       // another program has locked the file
        Full,       // the disk is full
        ReadOnly,   // the file is write-protected
        Gone,       // the file was moved or replaced, or its drive was disconnected: only a restart helps
        Unreadable  // the file is damaged or not a database of this app
    };
    // The SQL statement is on a line of its own in what(), which is for the log only.
    explicit SqliteException(const std::string& reason, std::string_view sql = "", Cause cause = Cause::Other)
        : runtime_error(sql.empty() ? reason : reason + "\n" + std::string(sql)), Why(cause),
          Reason(ForUser(cause, reason)) {}

    Cause Why;
    I18n_String Reason;  // for the user: what to do about it, or the message of SQLite
    static I18n_String ReasonOf(const std::exception& why);   // the reason of any exception
    static I18n_String NotStored(const std::exception& why);  // tells that a change was not saved, and why

private:
    static I18n_String ForUser(Cause cause, const std::string& reason);
};

// An open SQLite database. All functions except Rollback throw an SqliteException if they fail.
//
// Transactions nest: inner ones are savepoints, which can be rolled back alone. After some errors, such as a full disk,
// SQLite itself rolls back all of them. Statements that write then fail until the outermost transaction has ended.
class SqliteDatabase {
public:
    explicit SqliteDatabase(const std::filesystem::path& file);  // an existing file, or ":memory:"
    ~SqliteDatabase();
    SqliteDatabase(const SqliteDatabase&) = delete;

    // Runs one SQL statement, with the values bound to its parameters in order. The prepared statement is cached.
    DataTable Execute(std::string_view sql, const std::vector<DbValue>& values = {});
    // Like Execute, but passes one row at a time to `take`, which must not keep a reference.
    void Read(std::string_view sql, const std::vector<DbValue>& values,
              const std::function<void(const DataRow&)>& take);
    void Insert(const std::string& table, const DataRow& row, const char* how = "INSERT");
    int ChangedRows() const;  // number of rows that the last writing statement has changed
    int LastRow() const;      // number of the last inserted row

    void Begin();
    void Commit();
    void Rollback();
    int Depth() const { return m_depth; }

    bool IsReadOnly() const;

    class Copy;

    // The time for which a statement waits if another program, say a backup, has locked the file. After one statement
    // has waited in vain, the following ones fail at once, until WaitAgain is called.
    static inline int BusyTimeout = 5000;  // ms
    void WaitAgain();
    std::function<void()> OnDamage;  // called when a statement finds the file damaged or no database

private:
    class Statement;
    [[noreturn]] void Fail(std::string_view sql);

    sqlite3* m_handle = nullptr;
    std::unordered_map<std::string, sqlite3_stmt*> m_statements;  // cached by SQL text while not in use
    int m_depth = 0;
};

// Copies an open database into an empty file, step by step. The copy includes changes that `from` writes between the
// steps.
class SqliteDatabase::Copy {
public:
    Copy(SqliteDatabase& from, const std::filesystem::path& to);
    bool Advance();  // does one step; true when the copy is complete and usable

private:
    SqliteDatabase m_to;
    std::unique_ptr<sqlite3_backup, int (*)(sqlite3_backup*)> m_backup;
};
