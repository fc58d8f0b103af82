#pragma once

#include <filesystem>
#include <ostream>
#include <string_view>

// Results for the open project that no screen shows yet. Both functions throw if no project is open.

void PrintCalculation(std::ostream& out);  // energy demand of the project's house
// `kind` is "Angebot", "Auftrag" or "Projektdaten".
void WriteDocument(std::string_view kind, const std::filesystem::path& file);
