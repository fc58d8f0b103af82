#pragma once

#include <filesystem>
#include <ostream>
#include <string>

// Asks the app's database in its data folder, and prints a line for each row, with "|" between the columns. Changes
// nothing; throws when the question is wrong.
void PrintQuery(const std::filesystem::path& data, const std::string& sql, std::ostream& out);
