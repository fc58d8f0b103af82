#include "plan/Move.h"

#include <algorithm>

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

// What walls on different lines have beside each other.
Decimal Overlap(const PlanWall& a, const PlanWall& b) {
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

// Puts what the wall has beside the other one on another line. What reaches further stays, behind a step.
void Shift(Ring& ring, const PlanWall& wall, const PlanWall& beside, const Decimal& line) {
    const auto place = std::ranges::find(ring, wall);
    const PlanWall rest = Renew(wall);
    auto stepAt = [&](const Decimal& end) {
        return PlanWall{{}, wall.AlongX() ? WandAusrichtung::rechts : WandAusrichtung::oben, end, 0, 0};
    };
    Ring parts{wall};
    if (wall.Low < beside.Low) parts.insert(parts.begin(), {rest, stepAt(beside.Low + HALF_THICK)});
    if (beside.High < wall.High) parts.insert(parts.end(), {stepAt(beside.High - HALF_THICK), rest});
    PlanWall& moved = parts[wall.Low < beside.Low ? 2 : 0];
    if (parts.size() > 1) moved = rest;
    moved.Line = line;
    if (!wall.Forwards()) std::ranges::reverse(parts);
    ring.insert(ring.erase(place), parts.begin(), parts.end());
}

// Gives all walls their ends and their side from the lines before and after them.
void Settle(Ring& ring) {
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

// What moves with the wall: the pieces of other walls that face it. A step that is no longer than a wall is thick
// cannot be built: instead a whole wall goes along, and if the way itself is so short, so do all that face that one.
std::vector<PlanWall> Along(const std::vector<PlanRoom>& plan, const PlanWall& wall, const Decimal& way) {
    std::vector<PlanWall> moving{wall};
    for (std::size_t i = 0; i < moving.size() && (i == 0 || way <= THICK); ++i)
        for (const PlanRoom& room : plan)
            for (PlanWall other : room.Walls) {
                const PlanWall& beside = moving[i];
                if (!Facing(other, beside) || std::ranges::count(moving, other.Id, &PlanWall::Id)) continue;
                if (way > THICK && beside.Low - other.Low > THICK) other.Low = beside.Low;
                if (way > THICK && other.High - beside.High > THICK) other.High = beside.High;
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
                          upper.Line - lower.Line <= THICK && Overlap(lower, upper) > THICK;
               });
    });
}

// Whether one of the changed rooms lies in another one.
bool Overlap(const std::vector<PlanRoom>& plan, const std::vector<std::size_t>& changed) {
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

}

void Move(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& line) {
    const auto [own, found] = Find(plan, id);
    const PlanWall wall = *found;
    if (line == wall.Line) return;
    const bool up = line > wall.Line;
    const Decimal way = (line - wall.Line).Abs();
    const std::vector<PlanWall> moving = Along(plan, wall, way);

    std::vector<PlanRoom> result = plan;
    std::vector<std::size_t> changed;
    for (std::size_t i = 0; i < plan.size(); ++i) {
        const PlanRoom& room = plan[i];
        std::vector<std::pair<const PlanWall*, const PlanWall*>> along;  // each wall, and what moves of it
        for (const PlanWall& piece : moving)
            if (const auto whole = std::ranges::find(room.Walls, piece.Id, &PlanWall::Id); whole != room.Walls.end())
                along.emplace_back(&*whole, &piece);
        for (const PlanWall& other : room.Walls) {
            if (other.AlongX() != wall.AlongX() || std::ranges::count(moving, other.Id, &PlanWall::Id)) continue;
            const auto ahead = [&](const PlanWall& from) {
                return up ? other.Line - from.Line : from.Line - other.Line;
            };
            const Decimal distance = ahead(wall);
            if (distance <= 0) continue;
            // Behind a wall of this side the room ends, towards which the wall moves; behind others one begins.
            const bool ends = other.Upwards() == up;
            if (!ends && Overlap(other, wall) > THICK && (distance < way || (distance == way && &room == own)))
                Conflict();
            if (ends && std::ranges::any_of(along, [&](const auto& moved) {
                    const PlanWall& piece = *moved.second;
                    if (piece.Upwards() == up || ahead(piece) - way >= NARROWEST) return false;
                    // Around a corner a room may become as narrow as it likes, but not the one that the user changes.
                    return &room == own ? Overlap(piece, other) >= THICK : Overlap(piece, other) > THICK;
                }))
                Conflict();
        }
        if (along.empty()) continue;

        Ring ring = Trace(room.Walls).Walls;
        for (const auto& [whole, piece] : along) Shift(ring, *whole, *piece, whole->Line + line - wall.Line);
        Settle(ring);
        const PlanOutline outline = Trace(ring);
        if (!outline.Valid())
            throw Refusal({"Beim Bemaßen ist ein Fehler aufgetreten", "An error occurred while changing the length"},
                          StatusType::Error, 2);
        if (HasNewShortWall(outline.Walls, room) || HasNoSpace(outline.Walls)) Conflict();
        result[i].Walls = outline.Walls;
        changed.push_back(i);
    }
    if (Overlap(result, changed)) Conflict();
    plan = std::move(result);
}

void Smooth(PlanRoom& room) {
    const PlanOutline outline = Trace(room.Walls);
    if (!outline.Valid()) return;
    Ring ring = outline.Walls;
    for (std::size_t i = 0; i < ring.size() && ring.size() > 4; ++i) {
        PlanWall &before = ring[(i + ring.size() - 1) % ring.size()], &after = ring[(i + 1) % ring.size()];
        if (ring[i].Length() > 2 * THICK || before.Side != after.Side) continue;
        before.Line = after.Line =
            before.Upwards() ? Decimal::Min(before.Line, after.Line) : Decimal::Max(before.Line, after.Line);
        Settle(ring);
        i = std::size_t(-1);
    }
    room.Walls = std::move(ring);
}

void Resize(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& length, WandAusrichtung towards) {
    constexpr Decimal LONGEST = 1000;  // calculations may give more than can be typed, and more than can be shown
    if (length > LONGEST)
        throw Refusal({"Eine Wand kann höchstens 1000 m lang sein!", "A wall can be at most 1000 m long!"},
                      StatusType::Info, 3);
    const PlanRoom room{{}, Trace(Find(plan, id).first->Walls).Walls};
    const std::size_t count = room.Walls.size();
    const auto wall = std::size_t(std::ranges::find(room.Walls, id, &PlanWall::Id) - room.Walls.begin());
    const bool up = towards == WandAusrichtung::oben || towards == WandAusrichtung::rechts;
    const PlanWall& end = room.Walls[(wall + (up == room.Walls[wall].Forwards() ? 1 : count - 1)) % count];
    const Decimal more = length - Inside(room, wall).Length();
    Move(plan, end.Id, up ? end.Line + more : end.Line - more);
}
