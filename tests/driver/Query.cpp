#include "driver/Query.h"

#include <sqlite3.h>

#include <memory>
#include <stdexcept>

#include "data/DbManager.h"

void PrintQuery(const std::filesystem::path& data, const std::string& sql, std::ostream& out) {
    sqlite3* opened = nullptr;
    const int result =
        sqlite3_open_v2((data / DbManager::DBNAME_BRIMOVA).c_str(), &opened, SQLITE_OPEN_READONLY, nullptr);
    const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> database(opened, sqlite3_close);
    const auto check = [&](bool good) {
        if (!good) throw std::runtime_error(sqlite3_errmsg(opened));
    };
    check(result == SQLITE_OK);

    sqlite3_stmt* prepared = nullptr;
    check(sqlite3_prepare_v2(opened, sql.c_str(), -1, &prepared, nullptr) == SQLITE_OK);
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
    int step;
    while ((step = sqlite3_step(prepared)) == SQLITE_ROW)
        for (int column = 0; column < sqlite3_column_count(prepared); ++column) {
            const unsigned char* text = sqlite3_column_text(prepared, column);
            out << (column ? "|" : "") << (text ? reinterpret_cast<const char*>(text) : "")
                << (column + 1 == sqlite3_column_count(prepared) ? "\n" : "");
        }
    check(step == SQLITE_DONE);
}
