#pragma once

#include <filesystem>
#include <ostream>
#include <string_view>

// What is worked out for the open project, and what no screen offers yet. Both throw when no project is open.

void PrintCalculation(std::ostream& out);                                      // the energy that its house demands
void WriteDocument(std::string_view kind, const std::filesystem::path& file);  // Angebot or Auftrag
