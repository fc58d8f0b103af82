#pragma once

#include "plan/Plan.h"

// Gives a wall another line; the walls beside it become longer or shorter. Other rooms keep all their lengths, and
// those that touch stay together as far as that goes: what hangs on the wall goes with it as a whole, and what is in
// its way is pushed on. A wall that is left without length goes, and those beside it become one. Throws a Refusal, and
// changes nothing, when less than 0.8 m would remain in the room, when a step beside the wall would turn over or be
// shorter than a wall is thick, and when the room itself would be in the way.
void Move(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& line);

// Moves a whole room.
void Shift(PlanRoom& room, const Decimal& x, const Decimal& z);

// Takes steps out of a joined room that are no longer than a wall is thick: it has one straight wall there. That is the
// one that the room had before, as it may be measured, or where another room is in the way, the inner one.
void Smooth(PlanRoom& room, const std::vector<PlanRoom>& others = {});

// Gives a wall the length that the user has typed, by moving the wall at the end that lies towards the side.
// Throws a Refusal as above, and where the wall could not end there.
void Resize(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& length, WandAusrichtung towards);
