// Why a slip that is corrected later can leave the room behind the wall 0.1 m longer or shorter than without it:
//
//     +--- A ---+------ B ------+
//
//     +-------- A --------+- B -+      1. a metre more for A: B gets shorter, its other side stays
//
//     +--- A ----+------ B ------+     2. centimetres more: B keeps what was measured, and steps aside
//
//     A: 2,00 > 3,08 > 2,08            3. is the same as 2,00 > 2,08
//
// No rule has all three: by the second and third, B would also keep its length after a hundred centimetres, one by one,
// and so after a metre. Here the walls of B follow in whole steps of 0.1 m, so most slips leave no trace.

#include "plan/Move.h"

#include <algorithm>
#include <optional>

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

// How far two walls run side by side, on whatever lines; less than 0 where they are apart.
Decimal SideBySide(const PlanWall& a, const PlanWall& b) {
    return Decimal::Min(a.High, b.High) - Decimal::Max(a.Low, b.Low);
}

// A new wall in the place of others.
PlanWall Renew(PlanWall wall, const PlanWall* other = nullptr) {
    if (!wall.Id.Empty()) wall.From = {wall.Id};
    wall.Id = {};
    if (other) {
        const PlanWall more = Renew(*other);
        wall.From.insert(wall.From.end(), more.From.begin(), more.From.end());
    }
    return wall;
}

// In the following a room is its outline: each wall begins on the line of the one before and ends on that of the next.
using Ring = std::vector<PlanWall>;

// Puts a piece of the wall on another line. What is left of the wall stays, behind steps.
void MovePiece(Ring& ring, const PlanWall& wall, const PlanWall& piece, const Decimal& line) {
    const auto place = std::ranges::find(ring, wall);
    const PlanWall rest = Renew(wall);
    auto stepAt = [&](const Decimal& end) {
        return PlanWall{{}, wall.AlongX() ? WandAusrichtung::rechts : WandAusrichtung::oben, end, 0, 0};
    };
    Ring parts{wall};
    if (wall.Low < piece.Low) parts.insert(parts.begin(), {rest, stepAt(piece.Low + HALF_THICK)});
    if (piece.High < wall.High) parts.insert(parts.end(), {stepAt(piece.High - HALF_THICK), rest});
    PlanWall& moved = parts[wall.Low < piece.Low ? 2 : 0];
    if (parts.size() > 1) moved = rest;
    moved.Line = line;
    if (!wall.Forwards()) std::ranges::reverse(parts);
    ring.insert(ring.erase(place), parts.begin(), parts.end());
}

// Cuts off the parts of the room that are left without width.
void CutOff(Ring& ring) {
    const auto turnsLeft = [](const PlanWall& from, const PlanWall& to) { return from.Forwards() == to.Upwards(); };
    const std::size_t count = ring.size();
    for (std::size_t i = 0; i < count && count > 4; ++i) {
        const PlanWall &before = ring[(i + count - 1) % count], &after = ring[(i + 1) % count];
        PlanWall& end = ring[i];
        if (!turnsLeft(before, end) || !turnsLeft(end, after)) continue;
        if ((before.Upwards() ? before.Line - after.Line : after.Line - before.Line) > THICK) continue;
        const Decimal &one = ring[(i + count - 2) % count].Line, &other = ring[(i + 2) % count].Line;
        end.Line = end.Upwards() ? Decimal::Max(one, other) : Decimal::Min(one, other);
    }
}

// Gives all walls their ends and their side from the lines before and after them, which have changed.
void Settle(Ring& ring) {
    CutOff(ring);
    auto lineAt = [&](std::size_t i) -> const Decimal& { return ring[i % ring.size()].Line; };
    for (std::size_t i = 0; i < ring.size() && ring.size() > 4; ++i) {
        if (lineAt(i) != lineAt(i + 2)) continue;
        std::ranges::rotate(ring, ring.begin() + std::ptrdiff_t(i));
        ring[0] = Renew(ring[0], &ring[2]);  // the one between has no length
        ring.erase(ring.begin() + 1, ring.begin() + 3);
        i = std::size_t(-1);
    }
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Decimal &from = lineAt(i + ring.size() - 1), &to = lineAt(i + 1);
        PlanWall& wall = ring[i];
        wall.Low = Decimal::Min(from, to) - HALF_THICK;
        wall.High = Decimal::Max(from, to) + HALF_THICK;
        if (wall.AlongX())
            wall.Side = from < to ? WandAusrichtung::unten : WandAusrichtung::oben;
        else
            wall.Side = from < to ? WandAusrichtung::rechts : WandAusrichtung::links;
    }
}

// Takes out the steps that are no longer than a wall is thick. The inner one of the walls beside it goes on, unless the
// other one lies where the user wants it.
void Straighten(Ring& ring, const std::optional<Decimal>& wanted = {}, bool keepOld = false) {
    for (std::size_t i = 0; i < ring.size() && ring.size() > 4; ++i) {
        PlanWall &before = ring[(i + ring.size() - 1) % ring.size()], &after = ring[(i + 1) % ring.size()];
        if (ring[i].Length() > 2 * THICK || before.Side != after.Side) continue;
        Decimal line = before.Upwards() ? Decimal::Min(before.Line, after.Line) : Decimal::Max(before.Line, after.Line);
        if (before.Line == wanted || after.Line == wanted) line = *wanted;
        const auto isOld = [](const PlanWall& wall) { return !wall.Id.Empty() || !wall.From.empty(); };
        if (keepOld && isOld(before) != isOld(after)) line = isOld(before) ? before.Line : after.Line;
        before.Line = after.Line = line;
        Settle(ring);
        i = std::size_t(-1);
    }
}

// How far the wall of another room lies behind this one; less than 0 where the rooms lie in each other.
Decimal Behind(const PlanWall& wall, const PlanWall& other) {
    return wall.Upwards() ? other.Line - wall.Line : wall.Line - other.Line;
}

// What moves of a room's walls: a piece of one, or all of it, and how far out of the room.
struct Moving {
    PlanWall Piece;
    Decimal Out;
};

// What moves in a room behind the wall, which goes so far out: the pieces that face it follow in steps of 0.1 m, so
// that less than that remains between. What would leave a slot or a strip stays, or comes along. For a single step all
// stay, as the whole room makes way, unless it stands between two walls of the user's.
std::vector<Moving> Following(const PlanRoom& room, const PlanRoom& own, const PlanWall& wall, const Decimal& out) {
    const bool isBetween = std::ranges::any_of(own.Walls, [&](const PlanWall& opposite) {
        return opposite.AlongX() == wall.AlongX() && opposite.Upwards() != wall.Upwards() &&
               std::ranges::any_of(room.Walls, [&](const PlanWall& other) { return Facing(opposite, other); });
    });
    const Decimal shortest = out < 0 ? THICK : NARROWEST;  // a part of the wall that stays where it is
    std::vector<Moving> moving;
    for (PlanWall piece : room.Walls) {
        if (!Facing(piece, wall) || (out < 0 && SideBySide(piece, wall) < NARROWEST)) continue;
        const Decimal least = out - Behind(wall, piece), cut = int(least / THICK) * THICK;
        const Decimal way = cut < least ? cut + THICK : cut;
        const bool isSingle = way.Abs() == THICK;  // too short for a corner
        if (way == 0 || (isSingle && !isBetween)) continue;
        if (!isSingle && wall.Low - piece.Low > shortest) piece.Low = wall.Low;
        if (!isSingle && piece.High - wall.High > shortest) piece.High = wall.High;
        moving.push_back({piece, -way});
    }
    return moving;
}

bool HasNewShortWall(const Ring& ring, const PlanRoom& before) {
    return std::ranges::any_of(ring, [&](const PlanWall& wall) {
        const auto old = std::ranges::find(before.Walls, wall.Id, &PlanWall::Id);
        return wall.Length() <= 2 * THICK && (old == before.Walls.end() || old->Length() > wall.Length());
    });
}

// The walls of the room after those have moved. They may come nearer than 0.8 m only to walls with no more beside them
// than a corner.
std::vector<PlanWall> Rebuild(const PlanRoom& room, const std::vector<Moving>& moving, const Decimal& corner) {
    Ring ring = Trace(room.Walls).Walls;
    Decimal line;
    for (const auto& [piece, out] : moving) {
        for (const PlanWall& other : room.Walls) {
            if (other.AlongX() != piece.AlongX() || other.Upwards() == piece.Upwards()) continue;
            if (SideBySide(piece, other) <= corner) continue;
            const Decimal before = -Behind(piece, other), after = before + out;  // less than 0: a yard in the room
            if (before < 0 ? after >= 0 : before >= NARROWEST && after < NARROWEST) Conflict();
        }
        const PlanWall& wall = *std::ranges::find(room.Walls, piece.Id, &PlanWall::Id);
        line = wall.Upwards() ? wall.Line + out : wall.Line - out;
        MovePiece(ring, wall, piece, line);
    }
    Settle(ring);
    if (HasNewShortWall(ring, room)) Straighten(ring, line);
    const PlanOutline outline = Trace(ring);
    if (!outline.Valid())
        throw Refusal({"Beim Bemaßen ist ein Fehler aufgetreten", "An error occurred while changing the length"},
                      StatusType::Error, 2);
    if (HasNewShortWall(outline.Walls, room)) Conflict();
    return outline.Walls;
}

// Whether one of the changed rooms lies in another one.
bool Collide(const std::vector<PlanRoom>& plan, const std::vector<std::size_t>& changed) {
    std::vector<std::pair<std::size_t, PlanRect>> floors;
    for (std::size_t room = 0; room < plan.size(); ++room)
        for (const PlanRect& rect : Floor(plan[room])) floors.emplace_back(room, rect);
    return std::ranges::any_of(changed, [&](std::size_t room) {
        return std::ranges::any_of(Floor(plan[room]), [&](const PlanRect& rect) {
            return std::ranges::any_of(
                floors, [&](const auto& other) { return other.first != room && Overlap(rect, other.second); });
        });
    });
}

// Whether a wall is the same as before, or stands in its place.
bool Continues(const PlanWall& wall, const PlanWall& old) {
    return (wall.Id == old.Id && wall.From == old.From) || std::ranges::count(wall.From, old.Id);
}

// How far the room of another wall has to go away from this one: while both rooms lie a few centimetres in each other,
// or, less than 0, where they were one wall and would fall apart.
Decimal WayFrom(const PlanWall& wall, const PlanRoom& before, const PlanWall& other, const PlanRoom& otherBefore) {
    if (other.AlongX() != wall.AlongX() || other.Upwards() == wall.Upwards()) return 0;
    const Decimal apart = Behind(wall, other);
    if (apart < -THICK || (apart >= 0 && apart <= THICK)) return 0;
    const Decimal common = SideBySide(wall, other);
    if (apart < 0) return common > THICK ? -apart : 0;
    const auto wereOne = [&](const PlanWall& old) {
        return Continues(wall, old) && std::ranges::any_of(otherBefore.Walls, [&](const PlanWall& oldOther) {
                   return Continues(other, oldOther) && Common(old, oldOther) >= NARROWEST;
               });
    };
    return common >= NARROWEST && std::ranges::any_of(before.Walls, wereOne) ? THICK - apart : 0;
}

// The rooms beside those that have changed keep their lengths: where they have to go, they go as a whole. False if the
// first room is in their way.
bool MakeWay(std::vector<PlanRoom>& plan, std::vector<std::size_t> changed, const std::vector<PlanRoom>& before) {
    for (std::size_t next = 0; next < changed.size(); ++next) {
        if (next > 10 * plan.size()) return false;
        const std::size_t room = changed[next];
        for (const PlanWall& wall : plan[room].Walls) {
            for (std::size_t other = 0; other < plan.size(); ++other)
                for (std::size_t i = 0; other != room && i < plan[other].Walls.size(); ++i) {
                    const Decimal way = WayFrom(wall, before[room], plan[other].Walls[i], before[other]);
                    if (way == 0) continue;
                    if (other == changed.front()) return false;
                    const Decimal by = wall.Upwards() ? way : -way;
                    Shift(plan[other], wall.AlongX() ? Decimal() : by, wall.AlongX() ? by : Decimal());
                    changed.push_back(other);
                }
        }
    }
    return !Collide(plan, changed);
}

}

void Move(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& line) {
    const auto [room, found] = Find(plan, id);
    const PlanWall wall = *found;
    const Decimal out = wall.Upwards() ? line - wall.Line : wall.Line - line;
    if (out == 0) return;
    const auto own = std::size_t(room - plan.data());
    std::vector<PlanRoom> next = plan;
    next[own].Walls = Rebuild(plan[own], {{wall, out}}, 0);
    std::vector<std::size_t> changed{own};
    for (std::size_t i = 0; i < plan.size(); ++i) {
        if (i == own) continue;
        const std::vector<Moving> moving = Following(plan[i], plan[own], wall, out);
        if (moving.empty()) continue;
        next[i].Walls = Rebuild(plan[i], moving, THICK);
        changed.push_back(i);
    }
    if (!MakeWay(next, changed, plan)) Conflict();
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
    if (!outline.Valid()) return;
    for (const bool keepOld : {true, false}) {
        room.Walls = outline.Walls;
        Settle(room.Walls);
        Straighten(room.Walls, {}, keepOld);
        std::vector<PlanRoom> plan = others;
        plan.push_back(room);
        if (!Collide(plan, {others.size()})) return;
    }
}

namespace {

// The wall itself, or the one that it has become part of.
bool HasLength(const std::vector<PlanWall>& walls, const Guid& id, const Decimal& length) {
    const PlanRoom room{{}, Trace(walls).Walls};
    for (std::size_t i = 0; i < room.Walls.size(); ++i)
        if (room.Walls[i].Id == id || std::ranges::count(room.Walls[i].From, id))
            return Inside(room, i).Length() == length;
    return false;
}

}

void Resize(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& length, WandAusrichtung towards) {
    const auto own = std::size_t(Find(plan, id).first - plan.data());
    const PlanRoom room{{}, Trace(plan[own].Walls).Walls};
    const std::size_t count = room.Walls.size();
    const auto wall = std::size_t(std::ranges::find(room.Walls, id, &PlanWall::Id) - room.Walls.begin());
    const bool up = towards == WandAusrichtung::oben || towards == WandAusrichtung::rechts;
    const PlanWall& end = room.Walls[(wall + (up == room.Walls[wall].Forwards() ? 1 : count - 1)) % count];
    const Decimal more = length - Inside(room, wall).Length();
    std::vector<PlanRoom> next = plan;
    Move(next, end.Id, up ? end.Line + more : end.Line - more);
    // Beyond a part of the room that has gone with it, the wall may end somewhere else.
    if (!HasLength(next[own].Walls, id, length)) Conflict();
    plan = std::move(next);
}
