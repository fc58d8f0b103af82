#pragma once

#include <string>
#include <unordered_set>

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
    // Seen from above, with its borders.
    bool Contains(const Vector3d& point) const;
    std::string Json() const;
};

struct StoreyLines {
    std::vector<WallLines> Lines;           // the first one is stored with the storey's first wall, and so on
    std::unordered_set<Guid> Aussenwaende;  // the walls of rooms with nothing behind them; all others are inner ones
};
// The walls of each room stand in their order.
StoreyLines AnalyzeWalls(const std::vector<PlanRoom>& rooms);

// A window or door: the piece of wall that it takes, as wide as it is itself.
struct PlanOpening {
    PlanWall Place;
    Decimal Bottom, Height;  // the floor is at 0.4 m, on each storey

    Vector3d Center() const { return Place.At(Place.Center(), Place.Line); }
};
// For the wall line on which the window stands; empty for one at right angles, which leaves the text as it is.
std::string FensterJson(const PlanOpening& window, const WallLines& line);
// The leaf opens into the room. It hangs at the end where the way around the room, anticlockwise, comes to the door.
std::string TuerJson(const PlanOpening& door);

// Whether such texts have the same numbers and decimal mark; zeros at the end do not count.
bool SameNumbers(std::string_view text, std::string_view other);
