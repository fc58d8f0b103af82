#pragma once

#include <string_view>
#include <vector>

#include "geometry/Line.h"
#include "plan/Plan.h"

// The smallest rectangle that contains both lines.
PlanRect CreateRectFromTwoLines(const Line& a, const Line& b);
// An edge of a rectangle: from left to right, or from top to bottom.
Line Kante(const PlanRect& rect, WandAusrichtung side);
// The side of a rectangle whose edge lies on the line as a whole; `none` if there is none.
WandAusrichtung BorderPartOfLine(const PlanRect& rect, const Line& line);

// Divides the free space beside an outline into rectangles: one for each section of a wall, up to the next wall or to
// the line that continues one. They begin half a wall thickness beside the outline and do not overlap. Space that no
// wall adjoins is left out, as at the outer corners of a building or in the middle of a cross-shaped room.
//
// The text is that of a `PointString`. Its first ring is a rectangle around everything. The free space is to the left
// of the other rings: around a clockwise one, or within an anticlockwise one. Rings must be more than a wall thickness
// apart.
std::vector<PlanRect> MinimumDissectionIntoRectanglesOfARectilinearPolygon(std::string_view outline);
