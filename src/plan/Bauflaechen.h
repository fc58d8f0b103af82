#pragma once

#include "plan/Plan.h"

// The tiles on which the user draws cells: they lie around the rooms of a storey, against its outer walls, a cell wide
// and a cell deep or up to the next wall. What would be left narrower than 0.8 m belongs to the tile beside it. The
// given tiles stay; while the user draws, the plan contains the cells drawn so far. A storey without rooms has one
// tile. `grid` is the width of a cell between its walls.
std::vector<PlanRect> Bauflaechen(const std::vector<PlanRoom>& plan, const Decimal& grid,
                                  std::vector<PlanRect> tiles = {});

// The cells of one swipe, in the order in which it has met them. Cells side by side end at a common edge: where theirs
// differ by less than 0.8 m, as along rooms of different depth, all reach as far as the farthest, if that is free.
std::vector<PlanRect> Straighten(std::vector<PlanRect> cells, const std::vector<PlanRoom>& plan);
