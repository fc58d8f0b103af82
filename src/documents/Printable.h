#pragma once

#include <string>

// Replaces letters that the fonts of printed documents lack by the most similar ones: "Şahin" becomes "Sahin". The
// fonts only have the letters of western Europe; letters of other scripts are left out. Line breaks become blanks.
std::string Printable(const std::string& text);
