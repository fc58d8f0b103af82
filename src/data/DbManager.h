#pragma once

#include <memory>
#include <string>

#include "base/DateTime.h"
#include "base/Guid.h"
#include "data/SqliteDatabase.h"

// The one database file of the app: opened at start, open to the end. Records do most of what is done with its rows;
// here is what they use. Where rows are found by columns, they are those with all the given values.
namespace DbManager {

inline constexpr const char* DBNAME_BRIMOVA = "Zq_BRIMOVA.sdb";

// Opens the file, made from the template when there is none, and brings it up to date. What can be read of a damaged
// one is saved into a new one. False, and the reason in the log, when that fails: the file is left as it is, and
// nothing can be stored in this run.
bool InitDBConnection();
// Replaces the file by the empty template. The old one is gone, unless it is unreadable. False, and nothing has
// changed, without a sound template, while a transaction is open, and when the file can be opened another time.
bool ResetDB();
inline bool Unreadable = false;            // the file is damaged or none of this app: only a reset helps
inline std::filesystem::path DamagedFile;  // an unreadable one that was mended or replaced; it stays beside the new one

// Like Logger::Try, and keeps for the user why it has failed, as the two above do.
bool Try(const std::string& operation, const std::function<void()>& action);
inline I18n_String Failure;

// Makes the file smaller by what was deleted. Older files cannot do that.
bool Shrink();
// The same for those too, where a tenth of them or more would go: all photos are written anew, once, which can take a
// minute. Only where the user sees why he waits.
bool VaccumTable();
bool IsOpen();
bool IsReadOnly();  // the open file is write-protected
bool InTransaction();

// While one of these lives, an empty database in memory takes the place of the file, which is not touched. Records of
// the file cannot be changed meanwhile, so the open project must be one of the new database, or none.
class Scratch {
public:
    Scratch();  // throws when it fails
    ~Scratch();
    Scratch(const Scratch&) = delete;

private:
    std::unique_ptr<SqliteDatabase> m_file;
};

// Everything below throws when it fails, when there is no open file, and when it should have written a row and has not.

SqliteDatabase& Connection();  // which knows all that records say
DataTable SelectTable(const std::string& table, const DataRow& where = {}, const std::string& order = "ID",
                      const std::string& columns = "*");
// Adds the stamps of a new row, and returns them.
DateTime InsertObject(const std::string& table, DataRow values);
int LastRow();  // its number
void UpdateObject(const std::string& table, const Guid& row, const DataRow& values);
void UpdateObject(const std::string& table, int row, const DataRow& values);
void Delete(const std::string& table, const DataRow& where);
void DeleteObject(const std::string& table, int row);

}
