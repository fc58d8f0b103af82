#pragma once

#include <memory>
#include <string>

#include "base/DateTime.h"
#include "base/Guid.h"
#include "data/SqliteDatabase.h"

// The only database file of the app, open from start to end. No other connection may write to it: loaded records are
// not read again, and a repair or reset replaces the file. Records read and write their rows with these functions;
// other code seldom needs them. A parameter `where` selects the rows that have all of its values; NULL selects none.
namespace DbManager {

inline constexpr const char* DBNAME_BRIMOVA = "Zq_BRIMOVA.sdb";

// Opens the file and migrates it to the current schema. Creates it from the template if it is missing, and repairs it
// if it is damaged. On failure logs the reason and returns false: the file is unchanged, and nothing can be stored in
// this run.
bool InitDBConnection();
// Replaces the file by the empty template, and deletes the old file unless it is unreadable. Changes nothing and
// returns false if the template is damaged, if a transaction is open, or if the file could not be opened for a
// temporary reason, such as another program that uses it.
bool ResetDB();
inline bool Unreadable = false;            // the file is no readable database of this app: only ResetDB helps
inline std::filesystem::path DamagedFile;  // backup of an unreadable file that was repaired or replaced

// Like Logger::Try, and also stores the reason of a failure in Failure. InitDBConnection and ResetDB do so too.
bool Try(const std::string& operation, const std::function<void()>& action);
inline I18n_String Failure;  // text for the user

// Frees the disk space of deleted rows. Has no effect on files from older versions.
bool Shrink();
// Like Shrink, but also for files from older versions if more than a tenth of the file is unused. Such a file is
// rewritten once, which can take a minute: call this only behind a loading screen.
bool VaccumTable();
bool IsOpen();
bool IsReadOnly();  // whether the open file is write-protected
bool InTransaction();

// Replaces the file by an empty database in memory as long as the object exists, for the guided tour. During this time,
// records of the file must not be changed: any open project has to belong to the database in memory.
class InMemoryDatabase {
public:
    InMemoryDatabase();  // throws if a transaction is open
    ~InMemoryDatabase();
    InMemoryDatabase(const InMemoryDatabase&) = delete;

private:
    std::unique_ptr<SqliteDatabase> m_file;
};

// All functions below throw if they fail or if no file is open. UpdateObject and DeleteObject also throw if the row
// does not exist.

SqliteDatabase& Connection();  // writes the pending values of records first
DataTable SelectTable(const std::string& table, const DataRow& where = {}, const std::string& order = "ID",
                      const std::string& columns = "*");
// Inserts a row with the current time in its stamps, and returns this time. Stamps in `values` are kept.
DateTime InsertObject(const std::string& table, DataRow values);
int LastRow();  // number of the last inserted row
void UpdateObject(const std::string& table, const Guid& row, const DataRow& values);
void UpdateObject(const std::string& table, int row, const DataRow& values);
void Delete(const std::string& table, const DataRow& where);
void DeleteObject(const std::string& table, int row);

}
