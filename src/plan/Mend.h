#pragma once

#include "plan/Plan.h"

// Makes rooms possible that a damaged file has: one whose walls have no place, are as long as a town, or stand there
// twice. Where the walls beside a wrong one tell its place, it stands there. Rooms with more wrong ones come to stand
// beside the storey, plain if their shape is lost too. The walls stay the same records. False if nothing was wrong.
bool Mend(std::vector<PlanRoom>& storey);
