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

}

void Move(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& line) {
    const auto [own, found] = Find(plan, id);
    const PlanWall wall = *found;
    if (line == wall.Line) return;
    const bool up = line > wall.Line, grows = up == wall.Upwards();
    const Decimal way = (line - wall.Line).Abs();
    const auto ahead = [&](const PlanWall& from, const PlanWall& to) {
        return up ? to.Line - from.Line : from.Line - to.Line;
    };

    std::vector<std::pair<PlanRoom*, Ring>> changed;
    for (PlanRoom& room : plan) {
        std::vector<const PlanWall*> along;
        for (const PlanWall& other : room.Walls)
            if (other.Id == id || Facing(other, wall)) along.push_back(&other);
        for (const PlanWall& other : room.Walls) {
            if (other.AlongX() != wall.AlongX() || std::ranges::count(along, &other)) continue;
            const Decimal distance = ahead(wall, other);
            if (distance <= 0) continue;
            // Behind a wall of this side the room ends, towards which the wall moves; behind others one begins.
            const bool ends = other.Upwards() == up;
            if (!ends && Overlap(other, wall) > THICK && (distance < way || (distance == way && &room == own)))
                Conflict();
            if (ends && (&room != own || !grows) && std::ranges::any_of(along, [&](const PlanWall* moved) {
                    if (ahead(*moved, other) - way >= NARROWEST) return false;
                    // Around a corner a room may become as narrow as it likes, but not the one that the user changes.
                    const Decimal low = Decimal::Max(moved->Low, wall.Low), high = Decimal::Min(moved->High, wall.High);
                    const Decimal common = Decimal::Min(high, other.High) - Decimal::Max(low, other.Low);
                    return &room == own ? common >= THICK : common > THICK;
                }))
                Conflict();
        }
        if (along.empty()) continue;

        Ring ring = Trace(room.Walls).Walls;
        for (const PlanWall* moved : along) Shift(ring, *moved, wall, moved->Line + line - wall.Line);
        Settle(ring);
        const PlanOutline outline = Trace(ring);
        if (!outline.Valid())
            throw Refusal({"Beim Bemaßen ist ein Fehler aufgetreten", "An error occurred while changing the length"},
                          StatusType::Error, 2);
        changed.emplace_back(&room, outline.Walls);
    }
    for (auto& [room, walls] : changed) room->Walls = std::move(walls);
}

void Resize(std::vector<PlanRoom>& plan, const Guid& id, const Decimal& length, WandAusrichtung towards) {
    const PlanRoom room{{}, Trace(Find(plan, id).first->Walls).Walls};
    const std::size_t count = room.Walls.size();
    const auto wall = std::size_t(std::ranges::find(room.Walls, id, &PlanWall::Id) - room.Walls.begin());
    const bool up = towards == WandAusrichtung::oben || towards == WandAusrichtung::rechts;
    const PlanWall& end = room.Walls[(wall + (up == room.Walls[wall].Forwards() ? 1 : count - 1)) % count];
    const Decimal more = length - Inside(room, wall).Length();
    Move(plan, end.Id, up ? end.Line + more : end.Line - more);
}
