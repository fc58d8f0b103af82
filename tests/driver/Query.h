#pragma once

#include <filesystem>
#include <ostream>
#include <string>

// Runs an SQL query on the app's database in the folder `data`, and prints one line a row, with "|" between the
// columns. The query cannot change the database. Throws if it fails.
void PrintQuery(const std::filesystem::path& data, const std::string& sql, std::ostream& out);
