#include "plan/Move.h"

#include <algorithm>
#include <optional>

#include "plan/Outline.h"
#include "plan/Refusal.h"

namespace {

constexpr Decimal CORNER = 0.2_d;  // walls with no more in common only meet there, as measured rooms do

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

// The wall, and what moves with it: the pieces of other walls that face it. A step no longer than a wall is thick
// cannot be built: then the whole wall goes along.
std::vector<PlanWall> WithFacing(const std::vector<PlanRoom>& plan, const PlanWall& wall, const Decimal& way) {
    std::vector<PlanWall> moving{wall};
    for (const PlanRoom& room : plan)
        for (PlanWall other : room.Walls) {
            if (!Facing(other, wall)) continue;
            if (Common(other, wall) <= CORNER && other.Length() > 2 * CORNER) continue;
            if (way > THICK && wall.Low - other.Low > THICK) other.Low = wall.Low;
            if (way > THICK && other.High - wall.High > THICK) other.High = wall.High;
            moving.push_back(other);
        }
    return moving;
}

bool HasNewShortWall(const Ring& ring, const PlanRoom& before) {
    return std::ranges::any_of(ring, [&](const PlanWall& wall) {
        const auto old = std::ranges::find(before.Walls, wall.Id, &PlanWall::Id);
        return wall.Length() <= 2 * THICK && (old == before.Walls.end() || old->Length() > wall.Length());
    });
}

// Whether two walls stand so near to each other that nothing of the room is left between them.
bool HasNoSpace(const Ring& ring) {
    return std::ranges::any_of(ring, [&](const PlanWall& upper) {
        return upper.Upwards() && std::ranges::any_of(ring, [&](const PlanWall& lower) {
                   return lower.AlongX() == upper.AlongX() && !lower.Upwards() && lower.Line < upper.Line &&
                          upper.Line - lower.Line <= THICK && SideBySide(lower, upper) > THICK;
               });
    });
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

struct Change {
    std::vector<PlanRoom> Plan;
    std::vector<std::size_t> Rooms;  // that are no longer as they were, first the one that the user changes
};

// Whether a wall is the same as before, or stands in its place.
bool Continues(const PlanWall& wall, const PlanWall& old) {
    return (wall.Id == old.Id && wall.From == old.From) || std::ranges::count(wall.From, old.Id);
}

// How far two walls that face each other lie apart; less than 0 where their rooms lie in each other.
Decimal Apart(const PlanWall& wall, const PlanWall& other) {
    return wall.Upwards() ? other.Line - wall.Line : wall.Line - other.Line;
}

// How far the room of another wall has to go away from this one: while both rooms lie a few centimetres in each other,
// or, less than 0, where they were one wall and would fall apart.
Decimal WayFrom(const PlanWall& wall, const std::vector<PlanWall>& before, const PlanWall& other) {
    if (other.AlongX() != wall.AlongX() || other.Upwards() == wall.Upwards()) return 0;
    const Decimal apart = Apart(wall, other);
    if (apart < -THICK || (apart >= 0 && apart <= THICK)) return 0;
    const Decimal common = SideBySide(wall, other);
    if (apart < 0) return common > THICK ? -apart : 0;
    const auto wereOne = [&](const PlanWall& old) { return Continues(wall, old) && Common(old, other) > CORNER; };
    return common > CORNER && std::ranges::any_of(before, wereOne) ? THICK - apart : 0;
}

// The rooms beside those that have changed keep their lengths: where they have to go, they go as a whole. False if the
// first room is in their way.
bool MakeWay(Change& change, std::vector<PlanRoom> before) {
    std::vector<PlanRoom>& plan = change.Plan;
    for (std::size_t next = 0; next < change.Rooms.size(); ++next) {
        if (next > 10 * plan.size()) return false;
        const std::size_t room = change.Rooms[next];
        for (const PlanWall& wall : plan[room].Walls) {
            for (std::size_t other = 0; other < plan.size(); ++other)
                for (std::size_t i = 0; other != room && i < plan[other].Walls.size(); ++i) {
                    const Decimal way = WayFrom(wall, before[room].Walls, plan[other].Walls[i]);
                    if (way == 0) continue;
                    if (other == change.Rooms.front()) return false;
                    const Decimal by = wall.Upwards() ? way : -way;
                    Shift(plan[other], wall.AlongX() ? Decimal() : by, wall.AlongX() ? by : Decimal());
                    change.Rooms.push_back(other);
                }
        }
        before[room] = plan[room];
    }
    return !Collide(plan, change.Rooms);
}

// A wall that moves, and the piece of it that does: the whole one, but where it reaches further than the one that the
// user moves.
struct Moving {
    const PlanWall *Wall, *Piece;
};

std::vector<Moving> MovingWalls(const PlanRoom& room, const std::vector<PlanWall>& pieces) {
    std::vector<Moving> walls;
    for (const PlanWall& piece : pieces)
        if (const auto wall = std::ranges::find(room.Walls, piece.Id, &PlanWall::Id); wall != room.Walls.end())
            walls.push_back({&*wall, &piece});
    return walls;
}

// Refuses the move where a wall of the room that stays is in its way. `moved` is the wall that the user moves, and the
// room may be its own.
void CheckWay(const PlanRoom& room, bool isOwn, const std::vector<Moving>& moving, const PlanWall& moved,
              const Decimal& line) {
    const bool up = line > moved.Line;
    const Decimal way = (line - moved.Line).Abs();
    for (const PlanWall& other : room.Walls) {
        if (other.AlongX() != moved.AlongX() || std::ranges::count(moving, &other, &Moving::Wall)) continue;
        const auto ahead = [&](const PlanWall& from) { return up ? other.Line - from.Line : from.Line - other.Line; };
        const Decimal distance = ahead(moved);
        if (distance <= 0) continue;
        // Behind a wall of this side the room ends, towards which the wall moves; behind others one begins.
        const bool ends = other.Upwards() == up;
        if (!ends && (isOwn ? distance <= way && SideBySide(other, moved) > THICK
                            : distance + THICK < way && way > 2 * THICK && moved.Upwards() == up &&
                                  SideBySide(other, moved) > CORNER))
            Conflict();
        if (ends && std::ranges::any_of(moving, [&](const Moving& each) {
                const PlanWall& piece = *each.Piece;
                if (piece.Upwards() == up || ahead(piece) - way >= NARROWEST) return false;
                if (ahead(piece) < NARROWEST) return false;  // only a step in the wall: it may go
                // Around a corner a room may become as narrow as it likes, but not the one that the user changes.
                return isOwn ? SideBySide(piece, other) >= THICK : SideBySide(piece, other) > THICK;
            }))
            Conflict();
    }
}

// The walls of the room after those have moved so far. The user wants one on the line, if it is the room's own.
std::vector<PlanWall> Rebuild(const PlanRoom& room, const std::vector<Moving>& moving, const Decimal& by,
                              const std::optional<Decimal>& wanted) {
    Ring ring = Trace(room.Walls).Walls;
    for (const auto& [wall, piece] : moving) MovePiece(ring, *wall, *piece, wall->Line + by);
    Settle(ring);
    if (HasNewShortWall(ring, room)) Straighten(ring, wanted);
    const PlanOutline outline = Trace(ring);
    if (!outline.Valid())
        throw Refusal({"Beim Bemaßen ist ein Fehler aufgetreten", "An error occurred while changing the length"},
                      StatusType::Error, 2);
    if (HasNewShortWall(outline.Walls, room) || HasNoSpace(outline.Walls)) Conflict();
    return outline.Walls;
}

// The plan after the first of these pieces has come onto the line, and the others have gone as far.
Change MoveAll(const std::vector<PlanRoom>& plan, const PlanRoom& own, const std::vector<PlanWall>& pieces,
               const Decimal& line) {
    const PlanWall& moved = pieces.front();
    Change change{plan, {std::size_t(&own - plan.data())}};
    for (std::size_t i = 0; i < plan.size(); ++i) {
        const bool isOwn = &plan[i] == &own;
        const std::vector<Moving> moving = MovingWalls(plan[i], pieces);
        CheckWay(plan[i], isOwn, moving, moved, line);
        if (moving.empty()) continue;
        change.Plan[i].Walls = Rebuild(plan[i], moving, line - moved.Line, isOwn ? std::optional(line) : std::nullopt);
        if (!isOwn) change.Rooms.push_back(i);
    }
    return change;
}

}

void Move(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& line) {
    const auto [own, found] = Find(plan, id);
    const PlanWall wall = *found;
    if (line == wall.Line) return;
    const Decimal way = (line - wall.Line).Abs();
    const bool isSmall = way <= 2 * THICK;
    const auto tryWith = [&](const std::vector<PlanWall>& pieces) {
        Change change = MoveAll(plan, *own, pieces, line);
        if (!MakeWay(change, plan)) return false;
        if (isSmall && FacingWalls(change.Plan).size() < FacingWalls(plan).size()) return false;  // one has become two
        plan = std::move(change.Plan);
        return true;
    };
    if (isSmall && tryWith({wall})) return;
    if (!tryWith(WithFacing(plan, wall, way))) Conflict();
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
    constexpr Decimal LONGEST = 1000;  // calculations may give more than can be typed, and more than can be shown
    if (length > LONGEST)
        throw Refusal({"Eine Wand kann höchstens 1000 m lang sein!", "A wall can be at most 1000 m long!"},
                      StatusType::Info, 3);
    if (length <= THICK) Conflict();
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
