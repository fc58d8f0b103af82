#pragma once

#include <string>
#include <vector>

#include "data/SqliteDatabase.h"

// The tables that every database file has. The desktop software reads the same file, so they stay as they are. New
// columns and tables follow from the records that are stored in them.

inline constexpr int SCHEMA_VERSION = 5;

// Room capture and energy check have storeys of their own in one table. Those of the energy check have a place in its
// picture, and no rooms; its attics may have no place.
inline constexpr const char* CAPTURED_STOREYS =
    "(PositionX IS NULL AND Geschosstyp IS NOT 2 OR EXISTS (SELECT 1 FROM Raum WHERE Geschoss_UUID = Geschoss.UUID))";
inline constexpr const char* CHECKED_STOREYS =
    "((PositionX IS NOT NULL OR Geschosstyp IS 2) AND NOT EXISTS (SELECT 1 FROM Raum WHERE Geschoss_UUID = "
    "Geschoss.UUID))";

// The statements that make every table and index which is missing.
std::vector<std::string> TableDefinition();

// Brings a file from the version before to this one. What it has already, it keeps.
void Migrate(SqliteDatabase& database, int version);

// Adds the columns that a table lacks, and drops the indices of older files.
void Complete(SqliteDatabase& database);

// Whoever opens a house searches the lists of all. With these indices 1,000 houses take seconds, else minutes. They are
// dropped again: every file has the same 14 others alone.
void IndexLists(SqliteDatabase& database);
void DropOtherIndices(SqliteDatabase& database);

struct StoredColumn {
    std::string Name, Type;
};
// The same for what records need: also the table, if there is none.
void CompleteTable(SqliteDatabase& database, const std::string& table, const std::vector<StoredColumn>& columns);

// Makes an empty database one of this version.
void MakeDatabase(SqliteDatabase& database);
