#pragma once

#include "plan/Plan.h"

// The tiles on which the user draws cells. They surround the rooms of a storey along its outer walls, each one cell
// wide, and one cell deep or up to the next wall. A remainder narrower than 0.8 m belongs to the tile beside it. The
// given `tiles` are kept, and missing ones added. While the user draws, `plan` includes the cells drawn so far. A
// storey without rooms has one tile. `grid` is the inner width of a cell.
std::vector<PlanRect> Bauflaechen(const std::vector<PlanRoom>& plan, const Decimal& grid,
                                  std::vector<PlanRect> tiles = {});

// Number of tiles that fit side by side along a wall. `rest` becomes the length that remains.
int AnzahlBauflaechenAnWand(const Decimal& length, const Decimal& grid, Decimal& rest);

// Aligns the cells of one swipe, given in the order in which the finger met them. Where the edges of adjacent cells
// differ by less than 0.8 m, as beside rooms of different depth, all reach to the farthest edge if the space is free.
std::vector<PlanRect> Straighten(std::vector<PlanRect> cells, const std::vector<PlanRoom>& plan);
