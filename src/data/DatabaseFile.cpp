#include "data/DatabaseFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <climits>
#include <set>

#include "data/DbManager.h"
#include "data/StoredValue.h"
#include "engine/base/ReplaceFile.h"
#include "engine/device/Paths.h"
#include "engine/resources/Assets.h"

namespace fs = std::filesystem;

namespace {

constexpr int KEPT = 3;                   // number of backups
constexpr std::uintmax_t FULL = 100'000;  // a disk with fewer free bytes counts as full

using DatabaseFile::Flush;

// The new backup has the number 0 until it is complete.
void BackUp(const fs::path& file) {
    const fs::path backup = DatabaseFile::BackupPath(0);
    fs::remove(backup);
    std::error_code unable;
    fs::create_hard_link(file, backup, unable);
    if (unable) {  // as on most USB sticks, or if the file is on another drive
        fs::copy_file(file, backup);
        // On a full disk, fs::copy_file may cut the copy off without an error.
        const bool isCut = fs::file_size(backup) != fs::file_size(file);
        if (const std::error_code error = isCut ? std::make_error_code(std::errc::no_space_on_device) : Flush(backup))
            throw std::system_error(error);
    }
    for (int i = KEPT; i > 0; --i)
        if (fs::exists(DatabaseFile::BackupPath(i - 1)))
            fs::rename(DatabaseFile::BackupPath(i - 1), DatabaseFile::BackupPath(i));
    Flush(Paths::Data());
}

// Calls `write` with the path of a new file, which then replaces the old one atomically.
template <class Write>
void Replace(const fs::path& file, DatabaseFile::Old old, Write write) {
    const fs::path fresh = fs::path(file) += ".new";
    try {
        write(fresh);
        if (const std::error_code error = Flush(fresh)) throw std::system_error(error);
        if (old == DatabaseFile::Old::Deleted)
            for (int i = 0; i <= KEPT; ++i) fs::remove(DatabaseFile::BackupPath(i));
        else if (fs::exists(file))
            BackUp(file);
        fs::remove(fs::path(file) += "-journal");  // SQLite would apply the old journal to the new file
        fs::rename(fresh, file);
    } catch (const std::system_error& error) {
        std::error_code unknown;
        const bool isFull = error.code() == std::errc::no_space_on_device ||
                            fs::space(Paths::Data(), unknown).available < FULL;  // fs::copy_file may not tell
        fs::remove(fresh);
        fs::remove(DatabaseFile::BackupPath(0));
        if (!isFull) throw;
        throw SqliteException(error.what(), "", SqliteException::Cause::Full);
    } catch (...) {
        fs::remove(fresh);
        throw;
    }
    Flush(file.parent_path());
}

// Copies all that can be read of a damaged database into a new one.
class Rescue {
public:
    Rescue(const fs::path& from, const fs::path& to) : m_from(from), m_to(to) {
        m_from.OnDamage = [this] { m_damaged = true; };
        m_from.Execute("PRAGMA writable_schema = ON");  // SQLite then also reads a truncated file
        m_to.Execute("PRAGMA auto_vacuum = INCREMENTAL");
        m_to.Begin();
        const std::string version = TextOf(m_from.Execute("PRAGMA user_version").at(0)[0].second);
        m_to.Execute("PRAGMA user_version = " + version);
        std::vector<std::string> tables;
        // A damaged file may have no text there, and a malicious one any statement, such as ATTACH, which opens other
        // files.
        Read("SELECT sql FROM sqlite_master WHERE name NOT LIKE 'sqlite%' AND sql LIKE 'CREATE TABLE %'", {},
             [&](const DataRow& table) {
                 if (const auto name = Define(TextOf(table["sql"]))) tables.push_back(*name);
             });
        if (std::ranges::find(tables, "Projekt") == tables.end())
            throw SqliteException("Nothing can be read of the damaged file.", "", SqliteException::Cause::Unreadable);
        for (const std::string& table : tables) CopyTable(table);
        m_to.Commit();
    }

private:
    // Creates a table and returns its name. No value if its definition is damaged: the app then creates an empty table.
    std::optional<std::string> Define(const std::string& definition) {
        m_to.Begin();
        try {
            m_to.Execute(definition);
            const std::string table = TextOf(
                m_to.Execute("SELECT name FROM sqlite_master WHERE name NOT LIKE 'sqlite%' ORDER BY rowid DESC LIMIT 1")
                    .at(0)[0]
                    .second);
            for (SqliteDatabase* file : {&m_from, &m_to}) file->Execute("SELECT ID FROM " + table + " LIMIT 0");
            m_to.Commit();
            return table;
        } catch (const SqliteException&) {
            m_to.Rollback();
            return std::nullopt;
        }
    }

    // Copies a table in one query. If the query stops at damage, searches for the remaining rows and copies them
    // singly.
    void CopyTable(const std::string& table) {
        std::set<int> saved;
        const auto take = [&](const DataRow& row) {
            Save(table, row);
            saved.insert(FromDb<int>(row["ID"]));
        };
        if (Read("SELECT * FROM " + table + " NOT INDEXED", {}, take)) return;
        for (const int id : FindRows(table))
            if (!saved.contains(id)) CopyRow(table, id);
    }

    // The numbers of all rows that can still be read. A query stops at a damaged page, and nothing tells which row
    // comes after that page: growing steps find a readable row behind it, and a backward query finds those skipped by
    // the steps.
    std::set<int> FindRows(const std::string& table) {
        std::set<int> found;
        int last = 0;
        const auto read = [&](const char* which, std::int64_t from) {
            return Read("SELECT ID FROM " + table + " NOT INDEXED WHERE ID " + which, {int(from)},
                        [&](const DataRow& row) {
                            const int id = FromDb<int>(row["ID"]);
                            found.insert(id);
                            last = std::max(last, id);
                        });
        };
        for (std::int64_t from = 0, step = 0; from <= INT_MAX; from = last + step) {
            const int before = last;
            const bool isEnd = read(">= ? ORDER BY ID", from);
            if (isEnd || last > before) read("< ? ORDER BY ID DESC", from);
            if (isEnd) break;
            step = last > before ? 1 : step + 1 + step / 100;
        }
        return found;
    }

    // Copies a row. If a part of it is damaged, most likely a picture, as these make up most of the file, copies all
    // other columns.
    void CopyRow(const std::string& table, int id) {
        const std::string from = " FROM " + table + " NOT INDEXED WHERE ID = ?";
        if (Read("SELECT *" + from, {id}, [&](const DataRow& row) { Save(table, row); })) return;
        DataRow parts;
        for (const DataRow& column : m_to.Execute("PRAGMA table_info('" + table + "')")) {
            const std::string name = TextOf(column["name"]);
            const bool isSound =
                Read("SELECT " + name + from, {id}, [&](const DataRow& part) { parts.push_back(part[0]); });
            if (!isSound && name == "StampCreate")
                parts.emplace_back(name, ToDb(DateTime::Now()));  // the column is NOT NULL
        }
        if (parts["ID"].index()) Save(table, parts);
    }

    // Runs a query on the damaged file. False if the query has stopped at damage.
    bool Read(const std::string& sql, const std::vector<DbValue>& values,
              const std::function<void(const DataRow&)>& take) {
        m_damaged = false;
        try {
            m_from.Read(sql, values, take);
        } catch (const SqliteException&) {
            if (!m_damaged) throw;
        }
        return !m_damaged;
    }

    void Save(const std::string& table, const DataRow& row) { m_to.Insert(table, row, "INSERT OR IGNORE"); }

    SqliteDatabase m_from, m_to;
    bool m_damaged = false;
};

}

void DatabaseFile::Make(const fs::path& file, Old old) {
    Replace(file, old, [&](const fs::path& fresh) {
        ReplaceFile(fresh, Assets::Content(Paths::Assets() / DbManager::DBNAME_BRIMOVA));
        const std::string state = TextOf(SqliteDatabase(fresh).Execute("PRAGMA quick_check(1)").at(0)[0].second);
        if (state != "ok") throw SqliteException("The template of the database file is damaged: " + state);
    });
}

void DatabaseFile::Repair(const fs::path& file) {
    Replace(file, Old::BackedUp, [&](const fs::path& fresh) {
        ReplaceFile(fresh, "");  // an empty file is an empty database
        Rescue(file, fresh);
    });
}

fs::path DatabaseFile::BackupPath(int number) {
    const fs::path name = DbManager::DBNAME_BRIMOVA;
    return Paths::Data() / (name.stem().string() + "-" + std::to_string(number) + name.extension().string());
}

std::error_code DatabaseFile::Flush(const fs::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const std::error_code error(fsync(file) == 0 ? 0 : errno, std::generic_category());
    close(file);
    return error;
}
