#pragma once

#include <map>

#include "house3d/Faces.h"
#include "house3d/HouseLook.h"

// What can be touched, and what can glow.
enum class HousePart {
    Garden,
    LetterBoxes,
    Cellar,
    Walls,
    Inside,  // walls seen from above
    Entrance,
    Signs,
    WindowsA,
    WindowsB,
    WindowsC,
    WindowsD,
    WindowsE,
    WindowsF,
    WindowsG,
    WindowsH,
    Gables,
    Roof,
    Attic,
    Solar,
    NeighbourLeft,
    NeighbourRight,
    HandleLeft,
    HandleRight,
    PlantRoom,
    Heating,
    HotWater,
    Meter,
    Pump,
};
constexpr HousePart WindowsOf(char side) { return HousePart(int(HousePart::WindowsA) + side - 'A'); }

using HouseParts = std::map<HousePart, Faces>;

// The whole picture of a house, but for what stands far away. What a look does not show has no entry.
HouseParts DrawHouse(const HouseLook& look);
