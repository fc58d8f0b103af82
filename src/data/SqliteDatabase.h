#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

struct sqlite3;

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

// What went wrong in the database, in SQLite's words, with the statement.
class SqliteException : public std::runtime_error {
    using runtime_error::runtime_error;
};

// The open database file. Every failure is an exception.
//
// Transactions nest, and only the outermost one reaches SQLite. When a statement fails inside one, or an inner one is
// rolled back, all of it is lost: until the outermost one has ended nothing more is written, and it cannot be
// committed.
class SqliteDatabase {
public:
    explicit SqliteDatabase(const std::filesystem::path& file);  // must exist
    ~SqliteDatabase();
    SqliteDatabase(const SqliteDatabase&) = delete;

    // Runs one statement; the values take the places of its question marks, in order.
    DataTable Execute(std::string_view sql, const std::vector<DbValue>& values = {});

    void Begin();
    void Commit();
    void Rollback();
    bool InTransaction() const { return m_depth > 0; }

private:
    [[noreturn]] void Fail(std::string_view sql);

    sqlite3* m_handle = nullptr;
    int m_depth = 0;
    bool m_lost = false;
};
