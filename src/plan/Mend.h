#pragma once

#include "plan/Plan.h"

// Makes rooms possible that a damaged file has: one whose walls have no place, or are as long as a town. Where the
// walls beside a wrong one tell its place, it stands there; other rooms get a plain shape beside the storey. Their
// walls stay the same ones. False if nothing was wrong.
bool Mend(std::vector<PlanRoom>& storey);
