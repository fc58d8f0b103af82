#pragma once

#include "plan/Plan.h"

// Merges another room, or a drawn cell, into the room. Walls that face each other are removed, with the gap between
// them; walls that continue each other become one. The end of a wall that reaches into one of the rooms stays while
// something holds it. An unchanged wall keeps its identifier, merged and shortened ones are new. The order of several
// calls makes no difference. Rooms that do not adjoin remain separate rings of walls.
void Join(PlanRoom& room, const PlanRoom& other);

// Merges all rooms of a storey into one, whose walls are the outer walls of the storey.
PlanRoom Join(const std::vector<PlanRoom>& rooms);
