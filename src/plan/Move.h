#pragma once

#include "plan/Plan.h"

// Gives a wall another line; the walls beside it become longer or shorter. Other rooms keep their lengths where they
// have to go no further than a wall is thick: what faces the wall stays as long as both are one wall, and makes way as
// a whole then. Else the walls of other rooms that face it go along as far. One that reaches further is cut there, with
// a step between, but for steps shorter than a wall is thick: those are made straight. What such a step leaves of a
// room goes again when it has no width. A wall that is left without length goes, and those beside it become one. Throws
// a Refusal, and changes nothing, when less than 0.8 m would remain in a room that gives way, or when the wall would
// run into a room across a gap further than a wall is thick; less far, that room makes way as a whole, too.
void Move(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& line);

// Moves a whole room.
void Shift(PlanRoom& room, const Decimal& x, const Decimal& z);

// Takes steps out of a joined room that are no longer than a wall is thick: it has one straight wall there. That is the
// one that the room had before, as it may be measured, or where another room is in the way, the inner one.
void Smooth(PlanRoom& room, const std::vector<PlanRoom>& others = {});

// Gives a wall the length that the user has typed, by moving the wall at the end that lies towards the side.
// Throws a Refusal as above, for one beyond 1000 m, and where the wall could not end there.
void Resize(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& length, WandAusrichtung towards);
