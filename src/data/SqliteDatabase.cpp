#include "data/SqliteDatabase.h"

#include <sqlite3.h>

#include <algorithm>
#include <memory>

namespace {

constexpr int PATIENCE = 5000;  // ms to wait while another program, say a backup, reads the file

struct Finalize {
    void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
};

int Bind(sqlite3_stmt* statement, int place, const DbValue& value) {
    if (auto* text = std::get_if<std::string>(&value))
        return sqlite3_bind_text(statement, place, text->data(), int(text->size()), SQLITE_STATIC);
    if (auto* number = std::get_if<int>(&value)) return sqlite3_bind_int(statement, place, *number);
    if (auto* number = std::get_if<double>(&value)) return sqlite3_bind_double(statement, place, *number);
    if (auto* bytes = std::get_if<Blob>(&value))
        return sqlite3_bind_blob64(statement, place, bytes->Bytes.data(), bytes->Bytes.size(), SQLITE_STATIC);
    return sqlite3_bind_null(statement, place);
}

DbValue Read(sqlite3_stmt* statement, int column) {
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
    sqlite3_busy_timeout(m_handle, PATIENCE);
}

SqliteDatabase::~SqliteDatabase() { sqlite3_close(m_handle); }

DataTable SqliteDatabase::Execute(std::string_view sql, const std::vector<DbValue>& values) {
    sqlite3_stmt* prepared = nullptr;
    if (sqlite3_prepare_v2(m_handle, sql.data(), int(sql.size()), &prepared, nullptr) != SQLITE_OK) Fail(sql);
    const std::unique_ptr<sqlite3_stmt, Finalize> statement(prepared);
    if (m_lost && !sqlite3_stmt_readonly(prepared))
        throw SqliteException("Not stored, the transaction has failed before: " + std::string(sql));

    for (int i = 0; i < int(values.size()); ++i)
        if (Bind(prepared, i + 1, values[i]) != SQLITE_OK) Fail(sql);

    DataTable rows;
    int result;
    while ((result = sqlite3_step(prepared)) == SQLITE_ROW) {
        DataRow& row = rows.emplace_back();
        const int columns = sqlite3_column_count(prepared);
        row.reserve(columns);
        for (int i = 0; i < columns; ++i) row.emplace_back(sqlite3_column_name(prepared, i), Read(prepared, i));
    }
    if (result != SQLITE_DONE) Fail(sql);
    return rows;
}

void SqliteDatabase::Begin() {
    if (m_depth == 0) Execute("BEGIN IMMEDIATE TRANSACTION");
    ++m_depth;
}

void SqliteDatabase::Commit() {
    if (m_lost) throw SqliteException("The transaction cannot be committed, a part of it has failed.");
    if (m_depth == 1) Execute("COMMIT TRANSACTION");
    --m_depth;
}

void SqliteDatabase::Rollback() {
    m_lost = --m_depth > 0;
    // SQLite has ended it by itself after some errors, a full disk for one.
    if (!sqlite3_get_autocommit(m_handle)) sqlite3_exec(m_handle, "ROLLBACK TRANSACTION", nullptr, nullptr, nullptr);
}

void SqliteDatabase::Fail(std::string_view sql) {
    m_lost = m_depth > 0;
    throw SqliteException(std::string(sqlite3_errmsg(m_handle)) + " (" + std::string(sql) + ")");
}
