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

// Bytes, not text: an encoded picture.
struct Blob {
    std::string Bytes;

    bool operator==(const Blob&) const = default;
};
using DbValue = std::variant<std::monostate, int, double, std::string, Blob>;

// Columns with their values, in order: a row that was read, the values of one to be written, or those it is found by.
class DataRow : public std::vector<std::pair<std::string, DbValue>> {
public:
    using vector::vector;
    using vector::operator[];

    const DbValue& operator[](std::string_view column) const;  // none for a column that the row does not have
};
using DataTable = std::vector<DataRow>;

// What went wrong in the database. The statement is for the log.
class SqliteException : public std::runtime_error {
public:
    enum class Cause {
        Other,
        Busy,       // until another program is done
        Full,       // until there is room on the disk
        ReadOnly,   // for this run: the file can be read, but not written
        Unreadable  // for ever: the file is damaged, or is none of this app
    };
    // The statement has a line of its own: it is for the log alone.
    explicit SqliteException(const std::string& reason, std::string_view sql = "", Cause cause = Cause::Other)
        : runtime_error(sql.empty() ? reason : reason + "\n" + std::string(sql)), Why(cause),
          Reason(ForUser(cause, reason)) {}

    Cause Why;
    I18n_String Reason;                                       // what the user can do about it, or SQLite's words
    static I18n_String ReasonOf(const std::exception& why);   // the same of any failure
    static I18n_String NotStored(const std::exception& why);  // what the user is told of a change that it has lost

private:
    static I18n_String ForUser(Cause cause, const std::string& reason);
};

// The open database file. Every failure is an exception.
//
// Transactions nest: the inner ones are savepoints, and are rolled back alone. After some errors, a full disk for one,
// SQLite ends all of them by itself; nothing more is written then until the outermost one has ended.
class SqliteDatabase {
public:
    explicit SqliteDatabase(const std::filesystem::path& file);  // must exist
    ~SqliteDatabase();
    SqliteDatabase(const SqliteDatabase&) = delete;

    // Runs one statement; the values take the places of its question marks, in order. It is prepared once and kept.
    DataTable Execute(std::string_view sql, const std::vector<DbValue>& values = {});
    // The same, row by row: each is gone with the call.
    void Read(std::string_view sql, const std::vector<DbValue>& values,
              const std::function<void(const DataRow&)>& take);
    void Insert(const std::string& table, const DataRow& row, const char* how = "INSERT");
    int Changed() const;  // rows, by the last statement that writes
    int LastRow() const;  // number of the one inserted last

    void Begin();
    void Commit();
    void Rollback();
    int Depth() const { return m_depth; }

    bool IsReadOnly() const;

    class Copy;

    // While another program, say a backup, uses the file, the first statement that meets it waits so long, and those
    // after it no more, until WaitAgain is called.
    static inline int Patience = 5000;  // ms
    void WaitAgain();
    std::function<void()> OnDamage;  // the file is damaged where a statement has just met it, or is no database

private:
    class Statement;
    [[noreturn]] void Fail(std::string_view sql);

    sqlite3* m_handle = nullptr;
    std::unordered_map<std::string, sqlite3_stmt*> m_statements;  // those in use are not among them
    int m_depth = 0;
};

// Copies an open database into an empty file, piece by piece. What is written meanwhile is in the copy too.
class SqliteDatabase::Copy {
public:
    Copy(SqliteDatabase& from, const std::filesystem::path& to);
    bool Advance();  // true when it is complete; before, it is of no use

private:
    SqliteDatabase m_to;
    std::unique_ptr<sqlite3_backup, int (*)(sqlite3_backup*)> m_backup;
};
