#pragma once

#include "plan/Plan.h"

// Moves a wall to another line. The adjoining walls of the room become longer or shorter; one that is left without
// length is removed, and the walls at its ends merge. Other rooms keep their shape and move only as a whole: rooms in
// the way are pushed, rooms attached to the wall go with it, and rooms that touch stay together where possible. Throws
// a Refusal, and leaves the plan unchanged, if the room would become narrower than 0.8 m, if a step in its outline
// would turn over or keep a length of at most a wall thickness, or if the room would collide with another one.
void Move(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& line);

// Moves a room as a whole, `x` to the right and `z` up on the plan.
void Shift(PlanRoom& room, const Decimal& x, const Decimal& z);

// Removes steps no longer than a wall thickness from the outline of a joined room. The straight wall takes the line of
// the wall that existed before, as the user may have measured it. If the room would then overlap one of the others, the
// line of the inner wall is taken. An added part that covers the end of a wall, but leads to no floor beyond it,
// becomes narrower, so that the end stays.
void Smooth(PlanRoom& room, const std::vector<PlanRoom>& others = {});

// The wall that adjoins another one of its room on the side `towards`. The walls must be in the order of the outline.
const PlanWall& VerschiebeWand(const PlanRoom& room, std::size_t wall, WandAusrichtung towards);

// Gives a wall the inner length that the user has typed, by moving the adjoining wall on the side `towards`. Throws a
// Refusal where `Move` does, and if the wall would not get that length.
void Resize(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& length, WandAusrichtung towards);
