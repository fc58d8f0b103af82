#pragma once

#include <optional>
#include <vector>

#include "engine/base/Areas.h"
#include "engine/base/Listener.h"
#include "plan/WallLines.h"

class Raum;
class Record;

// A room as plain values for drawing and hit tests, read from the records once and kept until they change. Lengths are
// in metres; a vec2 is a point of the plan, with x and z.

Area AreaOf(const PlanRect& rect);

struct SeenWall {
    explicit SeenWall(const PlanWall& wall);

    bool AlongX, Forwards;
    float Line, Low, High;
    float InwardSign;  // direction from the wall into its room: 1 towards larger coordinates, else -1
    Record* Source = nullptr;

    // Convert wall coordinates to a point of the plan, and back: position along the wall, and distance from its centre
    // line into the room.
    vec2 At(float along, float into) const {
        return AlongX ? vec2(along, Line + into * InwardSign) : vec2(Line + into * InwardSign, along);
    }
    vec2 From(vec2 point) const {
        return AlongX ? vec2(point.x, (point.y - Line) * InwardSign) : vec2(point.y, (point.x - Line) * InwardSign);
    }
};

// A window, door or heater on a wall of the room.
struct SeenElement {
    int Layer = 0;            // Seen::Fenster, Tuer or Heizung
    std::size_t Wall = 0;     // index in `SeenRoom::Walls`
    float Low = 0, High = 0;  // section of the wall that the element occupies
    float Bottom = 0, Top = 0;
    bool InOwnRoom = true;        // false in the second room of a window or door, where only the hole is drawn
    bool IsFloorHeating = false;  // whether the heater is a floor heating
    Record* Source = nullptr;

    float Middle() const { return (Low + High) / 2; }
};

// The element that the user is dragging along its wall, at its current position. `Element` is null if there is none.
struct SlidingElement {
    Ref<Record> Element;
    Decimal Along;
    bool operator==(const SlidingElement&) const = default;
};

struct SeenRoom {
    PlanRoom Plan;
    std::vector<SeenWall> Walls;  // walls in the order of the outline
    std::vector<Area> Floor;      // rectangles up to the centre lines of the walls
    std::vector<SeenElement> Elements;
    vec2 Low{0}, High{0};  // bounding box of the outer wall faces
    bool Heated = true;
    Raum* Source = nullptr;

    explicit SeenRoom(const PlanRoom& room);
    explicit SeenRoom(Raum& room);

    bool Contains(vec2 point) const;
    bool Has(const Record* element) const;
    std::optional<SeenElement> Find(const Record* record) const;  // an element or a wall of this room
    void Slide(const Record* element, float along);               // moves an element to another position on its wall
    float WidthAt(vec2 point) const;  // distance between opposite walls at the point, along x or z: the shorter one
    bool HasSameLayout(const SeenRoom& other) const;  // whether walls and heaters have the same positions
};

// Keeps the nearest of the records that were passed to `Consider`.
struct Nearest {
    Record* HitRecord = nullptr;
    float Away = INFINITY;

    void Consider(Record* who, std::optional<float> away) {
        if (away && *away < Away) *this = {who, *away};
    }
};
