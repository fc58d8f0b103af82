#pragma once

#include "plan/Plan.h"

// Gives a wall another line. The walls of other rooms that face it go along as far, the walls beside it become longer
// or shorter. A wall that reaches further is cut, with a step between, unless the step would be shorter than a wall is
// thick: then all of it goes along. One that is left without length goes, and those beside it become one. Throws a
// Refusal, and changes nothing, when less than 0.8 m would remain in a room that gives way, or when the wall would run
// into a room that it does not touch.
void Move(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& line);

// Takes steps out of a joined room that are no longer than a wall is thick: it has one straight wall there, the inner
// one.
void Smooth(PlanRoom& room);

// Gives a wall the length that the user has typed, by moving the wall at the end that lies towards the side.
// Throws a Refusal as above, and for one beyond 1000 m.
void Resize(std::vector<PlanRoom>& plan, const Guid& wall, const Decimal& length, WandAusrichtung towards);
