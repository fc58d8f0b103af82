#pragma once

#include <string>
#include <vector>

#include "data/SqliteDatabase.h"

// Rows of a damaged file that have no identifier, or share it: nothing that belongs to them could be found.
namespace Identifiers {

// Whether there are any among those that meet the condition: " WHERE ...", or nothing.
bool AreDamaged(const std::string& table, const std::string& where, const std::vector<DbValue>& values);
// Each gets the one that it had, as far as others still tell it, or a new one.
void Mend(const std::string& table);

}
