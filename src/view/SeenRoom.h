#pragma once

#include <optional>
#include <vector>

#include "engine/base/Areas.h"
#include "engine/base/Listener.h"
#include "plan/WallLines.h"

class Raum;
class Record;

// A room as the views need it: plain values, read once from the records and kept until those change. Lengths are in
// metres, points of the plan are x and z.

Area AreaOf(const PlanRect& rect);

struct SeenWall {
    explicit SeenWall(const PlanWall& wall);

    bool AlongX, Forwards;
    float Line, Low, High;
    float Into;  // 1 if its room lies on the side of the larger numbers, else -1
    Record* Who = nullptr;

    // The point so far along the wall, and from its middle into the room; and back.
    vec2 At(float along, float into) const {
        return AlongX ? vec2(along, Line + into * Into) : vec2(Line + into * Into, along);
    }
    vec2 From(vec2 point) const {
        return AlongX ? vec2(point.x, (point.y - Line) * Into) : vec2(point.y, (point.x - Line) * Into);
    }
};

// A window, door or heater.
struct SeenElement {
    int Kind = 0;  // Seen::Fenster, Tuer or Heizung
    std::size_t Wall = 0;
    float Low = 0, High = 0;  // the piece of wall that it takes
    float Bottom = 0, Top = 0;
    bool Here = true;    // false in the second room of a window or door, which only has the hole
    bool Floor = false;  // a floor heating
    Record* Who = nullptr;

    float Middle() const { return (Low + High) / 2; }
};

// An element on the way to another place of its wall; none while nothing is moved.
struct SlidingElement {
    Ref<Record> Who;
    Decimal Along;
    bool operator==(const SlidingElement&) const = default;
};

struct SeenRoom {
    PlanRoom Plan;
    std::vector<SeenWall> Walls;  // in the order of the outline
    std::vector<Area> Floor;      // up to the middles of the walls
    std::vector<SeenElement> Elements;
    vec2 Low{0}, High{0};  // of its outer faces
    bool Heated = true;
    Raum* Who = nullptr;

    explicit SeenRoom(const PlanRoom& room);
    explicit SeenRoom(const Raum& room);

    bool Contains(vec2 point) const;
    bool Has(const Record* element) const;
    std::optional<SeenElement> Find(const Record* record) const;  // an element that is listed here, or a whole wall
    void Slide(const Record* element, float along);               // to another place on its wall
    float WidthAt(vec2 point) const;                              // the shorter way through it from wall to wall
    bool StandsLike(const SeenRoom& other) const;                 // with its walls and heaters
};

// The nearest of several records.
struct Nearest {
    Record* Who = nullptr;
    float Away = INFINITY;

    void Take(Record* who, std::optional<float> away) {
        if (away && *away < Away) *this = {who, *away};
    }
};
