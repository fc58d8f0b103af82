#pragma once

#include <map>

#include "house3d/Faces.h"
#include "house3d/HouseLook.h"

// The parts of the 3D picture. Each has its own mesh, can be touched and can glow.
enum class HousePart {
    Garden,
    LetterBoxes,
    Cellar,
    Walls,
    Inside,  // floor and walls in the view from above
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
    RoofWindowsA,
    RoofWindowsB,
    RoofWindowsC,
    RoofWindowsD,
    RoofWindowsE,
    RoofWindowsF,
    RoofWindowsG,
    RoofWindowsH,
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
constexpr HousePart RoofWindowsOf(char side) { return HousePart(int(HousePart::RoofWindowsA) + side - 'A'); }

using HouseParts = std::map<HousePart, Faces>;

// Draws a house with garden and neighbours, but without the landscape. Parts that the look does not show are missing.
HouseParts DrawHouse(const HouseLook& look);
