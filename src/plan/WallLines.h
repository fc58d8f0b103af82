#pragma once

#include <string>

#include "plan/Plan.h"

// What the desktop CAD reads of a storey: its walls, each once, and what stands in them, as JSON texts.

// A wall as its two long faces, which may end differently where it runs into an outer wall.
struct WallLines {
    struct Face {
        Decimal Across, Low, High;

        bool operator==(const Face&) const = default;
    };

    WandAusrichtung Ausrichtung = WandAusrichtung::none;
    int SortNum = 0;            // its place in the outline of its room, or of the storey
    bool isAussenwand = false;  // part of the outer shell
    Face mainLine1, mainLine2;  // the upper and the lower one, or the left and the right one

    WallLines(const PlanWall& wall, int sortNum, bool outer);
    bool AlongX() const { return ::AlongX(Ausrichtung); }
    Decimal Middle() const { return (mainLine1.Across + mainLine2.Across) / 2; }
    Stretch Along() const;  // from one end to the other
    std::string Json() const;
};

// All walls of a storey, each once, and never more than its rooms have: the first line is stored with their first wall,
// and so on. The walls of each room stand in their order; that of the rooms makes no difference.
std::vector<WallLines> AnalyzeWalls(const std::vector<PlanRoom>& rooms);
// The line that stands for the wall there, which may be that of the wall behind; none: behind the last one.
std::size_t LineOf(const PlanWall& place, const std::vector<WallLines>& lines);

// A window or door: the piece of wall that it takes, as wide as it is itself.
struct PlanOpening {
    PlanWall Place;
    Decimal Bottom, Height;  // the floor is at 0.4 m, on each storey
};
// With the corners in the order that its wall line asks for.
std::string FensterJson(const PlanOpening& window, const WallLines& line);
// The leaf opens into the room. It hangs at the end where the way around the room, anticlockwise, comes to the door.
std::string TuerJson(const PlanOpening& door);

// Whether such texts have the same numbers and decimal mark; zeros at the end do not count.
bool SameNumbers(std::string_view text, std::string_view other);
