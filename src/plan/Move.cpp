#include "plan/Move.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "base/Numbers.h"
#include "plan/Join.h"
#include "plan/Outline.h"
#include "plan/Refusal.h"

namespace {

[[noreturn]] void Conflict() {
    throw Refusal({"Ändern der Wandlänge nicht möglich, da sie in einem Konflikt zu einer anderen Wand steht!",
                   "The length of this wall cannot be changed: it conflicts with another wall!"},
                  StatusType::Info, 3);
}

std::pair<PlanRoom*, const PlanWall*> Find(std::vector<PlanRoom>& plan, const Guid& id) {
    for (PlanRoom& room : plan)
        for (const PlanWall& wall : room.Walls)
            if (wall.Id == id) return {&room, &wall};
    throw std::invalid_argument("the plan has no such wall");
}

// Length by which two parallel walls overlap, whatever their lines; less than 0 if they are apart.
Decimal OverlapAlong(const PlanWall& a, const PlanWall& b) {
    return Decimal::Min(a.High, b.High) - Decimal::Max(a.Low, b.Low);
}

// Makes a new wall that replaces the given wall and, if there is one, `other`.
PlanWall Renew(PlanWall wall, const PlanWall* other = nullptr) {
    if (!wall.Id.Empty()) wall.ReplacedWalls = {wall.Id};
    wall.Id = {};
    if (other) {
        const PlanWall more = Renew(*other);
        wall.ReplacedWalls.insert(wall.ReplacedWalls.end(), more.ReplacedWalls.begin(), more.ReplacedWalls.end());
    }
    return wall;
}

// The walls of a room in the order of its outline: each runs from the line of the previous wall to that of the next.
using Ring = std::vector<PlanWall>;

// Cuts off those parts of the room that have no floor left between their walls.
void CutOff(Ring& ring) {
    const auto turnsLeft = [](const PlanWall& from, const PlanWall& to) {
        return from.Forwards() == to.FacesUpOrRight();
    };
    const std::size_t count = ring.size();
    for (std::size_t i = 0; i < count && count > 4; ++i) {
        const PlanWall &before = ring[(i + count - 1) % count], &after = ring[(i + 1) % count];
        PlanWall& end = ring[i];
        if (!turnsLeft(before, end) || !turnsLeft(end, after)) continue;
        if ((before.FacesUpOrRight() ? before.Line - after.Line : after.Line - before.Line) > WALL_THICKNESS) continue;
        const Decimal &one = ring[(i + count - 2) % count].Line, &other = ring[(i + 2) % count].Line;
        end.Line = end.FacesUpOrRight() ? Decimal::Max(one, other) : Decimal::Min(one, other);
    }
}

// Restores the ring after lines have changed: cuts off parts without floor, merges two walls if the one between them
// has no length left, and recomputes the ends and the side of each wall from the lines of its neighbours.
void Settle(Ring& ring) {
    CutOff(ring);
    auto lineAt = [&](std::size_t i) -> const Decimal& { return ring[i % ring.size()].Line; };
    for (std::size_t i = 0; i < ring.size() && ring.size() > 4; ++i) {
        if (lineAt(i) != lineAt(i + 2)) continue;
        std::ranges::rotate(ring, ring.begin() + std::ptrdiff_t(i));
        ring[0] = Renew(ring[0], &ring[2]);  // the wall between these two has no length
        ring.erase(ring.begin() + 1, ring.begin() + 3);
        i = std::size_t(-1);  // the search starts over
    }
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Decimal &from = lineAt(i + ring.size() - 1), &to = lineAt(i + 1);
        PlanWall& wall = ring[i];
        wall.Low = Decimal::Min(from, to) - HALF_WALL_THICKNESS;
        wall.High = Decimal::Max(from, to) + HALF_WALL_THICKNESS;
        if (wall.AlongX())
            wall.Side = from < to ? WandAusrichtung::unten : WandAusrichtung::oben;
        else
            wall.Side = from < to ? WandAusrichtung::rechts : WandAusrichtung::links;
    }
}

// Removes steps no longer than a wall thickness, and those that cover the end of a wall. The two walls beside a step
// become one, on the line of the inner wall or, with `keepOld`, of the one that existed before the rooms were joined.
void Straighten(Ring& ring, bool keepOld) {
    for (std::size_t i = 0; i < ring.size() && ring.size() > 4; ++i) {
        PlanWall &before = ring[(i + ring.size() - 1) % ring.size()], &after = ring[(i + 1) % ring.size()];
        if (ring[i].Length() > BACK_TO_BACK + WALL_THICKNESS || before.Side != after.Side) continue;
        const PlanWall& inner = before.FacesUpOrRight() == (before.Line < after.Line) ? before : after;
        // Only a new step counts, as the user may have measured an old one.
        const bool coversEnd =
            ring[i].Id.Empty() && std::ranges::any_of(ring, [&](const PlanWall& wall) { return Facing(inner, wall); });
        if (ring[i].Length() > 2 * WALL_THICKNESS && !coversEnd) continue;
        Decimal line = inner.Line;
        const auto isOld = [](const PlanWall& wall) { return !wall.Id.Empty() || !wall.ReplacedWalls.empty(); };
        if (keepOld && isOld(before) != isOld(after)) line = isOld(before) ? before.Line : after.Line;
        before.Line = after.Line = line;
        Settle(ring);
        i = std::size_t(-1);  // the search starts over
    }
}

// Throws a Refusal if the move would turn over a step beside the wall, or leave the step no longer than a wall
// thickness: either would also change lengths that the user has not typed. The message names the wall that has to get
// its length first, as it decides where the step ends.
void CheckSteps(const PlanRoom& outline, const PlanWall& wall, const Decimal& line) {
    const std::size_t count = outline.Walls.size();
    const auto moved = std::size_t(std::ranges::find(outline.Walls, wall.Id, &PlanWall::Id) - outline.Walls.begin());
    for (const std::size_t step : {std::size_t(1), count - 1}) {
        const PlanWall& beyond = outline.Walls[(moved + 2 * step) % count];
        const Decimal before = beyond.Line - wall.Line, after = beyond.Line - line;
        const Decimal left = before < 0 ? -after : after;
        if (beyond.Side != wall.Side || left == 0 || left > WALL_THICKNESS || left >= before.Abs()) continue;
        const std::size_t next = (moved + 3 * step) % count;
        const std::string side(1, char('A' + next));
        const std::string length = Numbers::DoubleToString(double(Inside(outline, next).Length()), "0.00 m");
        throw Refusal({"Länge nicht geändert: Die " + side + "-Seite (" + length +
                           ") ist im Weg. Geben Sie deren Länge zuerst ein, oder hier dieselbe.",
                       "Length not changed: side " + side + " (" + length +
                           ") is in the way. Enter its length first, or the same one here."},
                      StatusType::Warning, 6);
    }
}

// The walls of the room after `wall` has moved to `line`. Refuses to bring two opposite walls closer than 0.8 m, or to
// let them touch if they are closer already.
std::vector<PlanWall> Rebuild(const PlanRoom& room, const PlanWall& wall, const Decimal& line) {
    for (const PlanWall& other : room.Walls) {
        if (other.AlongX() != wall.AlongX() || other.FacesUpOrRight() == wall.FacesUpOrRight() ||
            OverlapAlong(wall, other) <= 0)
            continue;
        // Less than 0 if the space between the two walls is outside the room, as in a U-shaped one.
        const Decimal before = wall.FacesUpOrRight() ? wall.Line - other.Line : other.Line - wall.Line;
        const Decimal after = wall.FacesUpOrRight() ? line - other.Line : other.Line - line;
        const Decimal left = before < 0 ? -after : after;
        if (left <= WALL_THICKNESS || (before >= MIN_ROOM_WIDTH && left < MIN_ROOM_WIDTH)) Conflict();
    }
    Ring ring = Trace(room.Walls).Walls;
    CheckSteps({{}, ring}, wall, line);
    std::ranges::find(ring, wall.Id, &PlanWall::Id)->Line = line;
    Settle(ring);
    const PlanOutline outline = Trace(ring);
    if (!outline.Valid())
        throw Refusal({"Beim Bemaßen ist ein Fehler aufgetreten", "An error occurred while changing the length"},
                      StatusType::Error, 2);
    return outline.Walls;
}

bool Collide(const PlanRoom& a, const PlanRoom& b) {
    const std::vector<PlanRect> floor = Floor(b);
    return std::ranges::any_of(Floor(a), [&](const PlanRect& rect) {
        return std::ranges::any_of(floor, [&](const PlanRect& other) { return Overlap(rect, other); });
    });
}

// Two rooms that face each other: `Far` lies behind a wall of `Near`. Both are indices into the plan.
struct NeighbouringRooms {
    std::size_t Near, Far;
    Decimal Apart;  // distance between the lines of the facing walls
    bool Beside;    // side by side in the direction of the move, so that neither can push the other
    bool Touch() const { return Apart <= BACK_TO_BACK; }
};

// All pairs of rooms that touch, or are at most `most` apart, where `Near` has its wall on the given side. The moved
// wall counts as a room of its own, with the index `plan.size()`.
std::vector<NeighbouringRooms> FindNeighbours(const std::vector<PlanRoom>& plan, WandAusrichtung side,
                                              const PlanWall& moved, const Decimal& most = BACK_TO_BACK) {
    struct Next {
        std::size_t room;
        const PlanWall* wall;
        const Decimal& Line() const { return wall->Line; }
    };
    std::vector<Next> next;
    for (std::size_t room = 0; room < plan.size(); ++room)
        for (const PlanWall& wall : plan[room].Walls)
            if (wall.Side == invertWandausrichtung(side)) next.push_back({room, &wall});
    std::ranges::sort(next, {}, &Next::Line);

    std::vector<NeighbouringRooms> all;
    for (std::size_t room = 0; room < plan.size(); ++room)
        for (const PlanWall& wall : plan[room].Walls) {
            if (wall.Side != side) continue;
            auto far = std::ranges::lower_bound(next, wall.Line - most, {}, &Next::Line);
            for (; far != next.end() && far->Line() <= wall.Line + most; ++far) {
                const Decimal apart = wall.FacesUpOrRight() ? far->Line() - wall.Line : wall.Line - far->Line();
                // In older files, rooms may overlap by some centimetres: they count as touching.
                if (far->room != room && apart > -WALL_THICKNESS && OverlapAlong(wall, *far->wall) > WALL_THICKNESS)
                    all.push_back({wall.Id == moved.Id ? plan.size() : room, far->room, Decimal::Max(0, apart),
                                   side != moved.Side});
            }
        }
    return all;
}

// How other rooms follow a moved wall: each keeps its shape, and moves as a whole or stays. In this example, the wall
// above `own` moves up; the dots mark free space.
//
//     +---+---------------+---+
//     |   |       p       | b |
//     |   +=======+---+---+---+
//     | s |       | h |   |
//     |   |  own  +---+ t |
//     |   |       |...|   |
//     +---+-------+---+---+
//         |       u       |
//         +---------------+
//
// p is in the way and is pushed. Then each remaining room does the same as a room that it touches, the strongest bond
// first:
//     4  above or below a room that stays: u, t
//     3  above or below a room that moves: h
//     2  beside a room that stays: s
//     1  beside a room that moves: b
// Rooms in the way of these are pushed as well. If the wall moves down, nothing is in its way, and p stays above t.

// How far each room moves; empty while undecided. The last element is the moved wall.
using Shifts = std::vector<std::optional<Decimal>>;

// Pushes rooms out of the way of moving ones.
Shifts Push(Shifts shifts, const std::vector<NeighbouringRooms>& rooms) {
    for (bool changes = true; std::exchange(changes, false);)
        for (const NeighbouringRooms& two : rooms) {
            const Decimal shift = shifts[two.Near].value_or(0) - two.Apart;
            if (two.Beside || shift <= shifts[two.Far].value_or(0)) continue;
            shifts[two.Far] = shift;
            changes = true;
        }
    return shifts;
}

// Lets each room that is still undecided move or stay with the room to which it has the strongest bond.
Shifts FollowNeighbours(Shifts shifts, const std::vector<NeighbouringRooms>& rooms) {
    const auto bondStrength = [&](const NeighbouringRooms& two) {
        const std::optional<Decimal>&near = shifts[two.Near], &far = shifts[two.Far];
        if (!two.Touch() || near.has_value() == far.has_value()) return 0;  // no bond, or nothing to decide
        const bool stays = (near ? near : far) == 0;
        return (two.Beside ? 1 : 3) + stays;
    };
    for (;;) {
        int most = 0;
        for (const NeighbouringRooms& two : rooms) most = std::max(most, bondStrength(two));
        if (most == 0) return shifts;
        for (const NeighbouringRooms& two : rooms) {
            if (bondStrength(two) != most) continue;
            std::optional<Decimal>&near = shifts[two.Near], &far = shifts[two.Far];
            near = far = near ? near : far;
        }
    }
}

void MoveOtherRooms(std::vector<PlanRoom>& plan, std::size_t own, const PlanWall& moved, const Decimal& out) {
    std::vector<NeighbouringRooms> rooms =
        FindNeighbours(plan, moved.Side, moved, Decimal::Max(BACK_TO_BACK, out.Abs()));
    // If there is space between the two walls, a wall that only moves into it does not take the room behind along.
    std::erase_if(rooms, [&](const NeighbouringRooms& two) {
        return two.Near == plan.size() && two.Apart > WALL_THICKNESS && out > 0 && out <= two.Apart;
    });
    const std::vector<NeighbouringRooms> beside =
        FindNeighbours(plan, moved.AlongX() ? WandAusrichtung::rechts : WandAusrichtung::oben, moved);
    rooms.insert(rooms.end(), beside.begin(), beside.end());

    Shifts known(plan.size() + 1);
    known[own] = 0;
    known.back() = out;
    const Shifts needed = Push(known, rooms);
    if (needed[own] != 0) Conflict();
    const Shifts together = Push(FollowNeighbours(needed, rooms), rooms);
    const Shifts& shifts = together[own] == 0 ? together : needed;  // rooms that go along must not push the room itself
    for (std::size_t i = 0; i < plan.size(); ++i) {
        const Decimal shift = moved.FacesUpOrRight() ? shifts[i].value_or(0) : -shifts[i].value_or(0);
        Shift(plan[i], moved.AlongX() ? 0 : shift, moved.AlongX() ? shift : 0);
    }
}

}

void Move(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& line) {
    const auto [room, wall] = Find(plan, id);
    if (line == wall->Line) return;
    const auto own = std::size_t(room - plan.data());
    std::vector<PlanRoom> next = plan;
    MoveOtherRooms(next, own, *wall, wall->FacesUpOrRight() ? line - wall->Line : wall->Line - line);
    next[own].Walls = Rebuild(*room, *wall, line);
    for (std::size_t i = 0; i < plan.size(); ++i)
        if (i != own && Collide(next[own], next[i]) && !Collide(plan[own], plan[i])) Conflict();
    plan = std::move(next);
}

void Shift(PlanRoom& room, const Decimal& x, const Decimal& z) {
    for (PlanWall& wall : room.Walls) {
        wall.Line += wall.AlongX() ? z : x;
        wall.Low += wall.AlongX() ? x : z;
        wall.High += wall.AlongX() ? x : z;
    }
}

void Smooth(PlanRoom& room, const std::vector<PlanRoom>& others) {
    const PlanOutline outline = Trace(room.Walls);
    // Beside the end of a wall, the outline may touch itself.
    if (!outline.Valid() && !Trace(Join({room}).Walls).Valid()) return;
    for (const bool keepOld : {true, false}) {
        room.Walls = outline.Walls;
        Settle(room.Walls);
        Straighten(room.Walls, keepOld);
        if (std::ranges::none_of(others, [&](const PlanRoom& other) { return Collide(room, other); })) return;
    }
}

namespace {

// Whether the wall `id`, or the wall that has replaced it, has the given inner length.
bool HasLength(const std::vector<PlanWall>& walls, const Guid& id, const Decimal& length) {
    const PlanRoom room{{}, Trace(walls).Walls};
    for (std::size_t i = 0; i < room.Walls.size(); ++i)
        if (room.Walls[i].Id == id || std::ranges::count(room.Walls[i].ReplacedWalls, id))
            return Inside(room, i).Length() == length;
    return false;
}

}

const PlanWall& VerschiebeWand(const PlanRoom& room, std::size_t wall, WandAusrichtung towards) {
    const std::size_t count = room.Walls.size();
    return room.Walls[(wall + (UpOrRight(towards) == room.Walls[wall].Forwards() ? 1 : count - 1)) % count];
}

void Resize(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& length, WandAusrichtung towards) {
    const auto own = std::size_t(Find(plan, id).first - plan.data());
    const PlanRoom room{{}, Trace(plan[own].Walls).Walls};
    const auto wall = std::size_t(std::ranges::find(room.Walls, id, &PlanWall::Id) - room.Walls.begin());
    const PlanWall& end = VerschiebeWand(room, wall, towards);
    const Decimal more = length - Inside(room, wall).Length();
    std::vector<PlanRoom> next = plan;
    Move(next, end.Id, UpOrRight(towards) ? end.Line + more : end.Line - more);
    // `Move` may cut off a part of the room, so that the wall ends elsewhere.
    if (!HasLength(next[own].Walls, id, length)) Conflict();
    plan = std::move(next);
}
