#pragma once

#include <array>
#include <string>

#include "plan/Plan.h"

// The walls, windows and doors of a storey as the JSON texts that the desktop software reads. A wall between two rooms
// appears once. `AnalyzerWalls` stores the texts.

// A wall as its two long faces. Their ends may differ where the wall meets an outer wall.
struct WallLines {
    struct Face {
        Decimal Across, Low, High;

        bool operator==(const Face&) const = default;
    };

    WandAusrichtung Ausrichtung = WandAusrichtung::none;
    int SortNum = 0;  // index in the outline of the room, or of the storey for an outer wall
    bool isAussenwand = false;
    Face mainLine1, mainLine2;  // upper and lower face, or left and right face

    WallLines(const PlanWall& wall, int sortNum, bool outer);
    bool AlongX() const { return ::AlongX(Ausrichtung); }
    Decimal Middle() const { return (mainLine1.Across + mainLine2.Across) / 2; }
    Interval Along() const;  // the section that the two faces cover together
    // The face away from the room of the wall.
    const Face& AussenLinie() const {
        return Ausrichtung == WandAusrichtung::links || Ausrichtung == WandAusrichtung::oben ? mainLine1 : mainLine2;
    }
    std::array<Vector3d, 4> Corners() const;  // start and end of each face: from left to right, or from top to bottom
    std::string Json() const;

    bool IsPointInsideXZArea(const Vector3d& point) const;  // whatever its height; a point on a face is inside
    bool isPartOf(const WallLines& other) const;            // whether another wall covers this one
    bool isPartlyInsideOf(const WallLines& other) const;    // whether only one end of `mainLine1` lies on the other's
    // Where a wall on almost the same line covers one end, this wall begins or ends beside it. If the other wall covers
    // the middle, only the left or the upper piece remains.
    void Subtract(const WallLines& other);
    // Where this wall meets the outer face of a wall at a right angle, it ends at the inner face.
    void Shorten(const WallLines& outer);
};

// All walls of a storey, those between two rooms once. There are never more lines than the rooms have walls, as line i
// is stored with wall i of the storey. Each room must list its walls in the order of its outline; the order of the
// rooms does not change the lines.
std::vector<WallLines> AnalyzeWalls(const std::vector<PlanRoom>& rooms);
// Index of the line that stands for a section of a wall, seen from either side; `lines.size()` if there is none.
std::size_t LineOf(const PlanWall& place, const std::vector<WallLines>& lines);

// A window or a door. `Place` is the section of wall that it occupies.
struct PlanOpening {
    PlanWall Place;
    Decimal Bottom, Height;  // metres; Bottom counts from the zero level of the storey
};
// The order of the corners depends on the direction of the wall line.
std::string FensterJson(const PlanOpening& window, const WallLines& line);
// The leaf opens into the room. Its hinges are at the end that an anticlockwise walk around the room reaches first.
std::string TuerJson(const PlanOpening& door);
