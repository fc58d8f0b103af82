#pragma once

#include "plan/Plan.h"

// Takes in another room, or a drawn cell: where walls face each other both go, with what lies between them, and those
// that go on in line become one. A wall that stays as it is keeps its identifier; joined and cut ones are new. The
// order makes no difference, and rooms that do not lie side by side stay apart within the result.
void Join(PlanRoom& room, const PlanRoom& other);

// All rooms as one: the outline of a storey.
PlanRoom Join(const std::vector<PlanRoom>& rooms);
