#pragma once

#include "engine/base/Colour.h"

// Colours that code gives; templates take theirs from assets/styles.xml.
namespace ColorManager {

constexpr Colour StandardAppColor = Colour::Of(0x4B5A64);  // titles, icons, bars
constexpr Colour Ink = Colour::Of(0x1E272D);               // texts and values
constexpr Colour OnlyShown = Colour::Of(0x54626B);         // values that cannot be changed

constexpr Colour HeaterBlue = Colour::Of(0x9ACCFF);
constexpr Colour HeaterDarkBlue = Colour::Of(0x00008B);
constexpr Colour HeaterYellow = Colour::Of(0xFFCC00);
constexpr Colour HeaterRed = Colour::Of(0xFF6500);
constexpr Colour HeaterDarkRed = Colour::Of(0xFF3200);
constexpr Colour HeaterOrange = Colour::Of(0xFFA500);

}
