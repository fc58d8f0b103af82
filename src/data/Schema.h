#pragma once

#include <string>
#include <vector>

#include "data/SqliteDatabase.h"

// The base schema of every database file. It must not change, as the desktop software reads copies of the file. Newer
// columns and tables are added by Record::CompleteFile.

inline constexpr int SCHEMA_VERSION = 5;

// SQL conditions that tell apart the storeys of room capture and of the energy check, which are in the same table.
// Storeys of the energy check have a position in the drawn house, which attics may lack, and no rooms.
inline constexpr const char* CAPTURED_STOREYS =
    "(PositionX IS NULL AND Geschosstyp IS NOT 2 OR EXISTS (SELECT 1 FROM Raum WHERE Geschoss_UUID = Geschoss.UUID))";
inline constexpr const char* CHECKED_STOREYS =
    "((PositionX IS NOT NULL OR Geschosstyp IS 2) AND NOT EXISTS (SELECT 1 FROM Raum WHERE Geschoss_UUID = "
    "Geschoss.UUID))";

// The SQL statements that create all missing tables and indices.
std::vector<std::string> TableDefinition();

// Migrates a file from the previous version to `version`. Skips what the file already has.
void Migrate(SqliteDatabase& database, int version);

// Adds missing columns to all tables of the base schema, and drops additional indices of older files.
void Complete(SqliteDatabase& database);

// Creates an index for each foreign key, for the time in which many houses are opened: 1,000 houses then take seconds
// instead of minutes. DropOtherIndices drops all indices but the 14 of TableDefinition, the only ones that a file
// keeps.
void IndexLists(SqliteDatabase& database);
void DropOtherIndices(SqliteDatabase& database);

struct StoredColumn {
    std::string Name, Type;
};
// Creates a table if it is missing, and adds missing columns.
void CompleteTable(SqliteDatabase& database, const std::string& table, const std::vector<StoredColumn>& columns);

// Creates the current schema in an empty database.
void MakeDatabase(SqliteDatabase& database);
