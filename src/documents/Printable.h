#pragma once

#include <string>

// The fonts of printed documents have the letters of western Europe. What others stand for is written with the nearest
// one, so that no name loses a letter: "Şahin" as "Sahin".
std::string Printable(const std::string& text);
