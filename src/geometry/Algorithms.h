#pragma once

#include <string_view>
#include <vector>

#include "geometry/CustomRect.h"

namespace Algorithms {

// The rectangles in which new rooms can be drawn along the walls of a storey. The points are those of a PointString:
// first a ring that bounds everything, then the outline of the building, and further ones of its courtyards. The free
// side is to the left of an outline's direction. Rectangles begin half a wall's thickness off the outline; corners that
// no wall bounds may stay free.
std::vector<CustomRect> MinimumDissectionIntoRectanglesOfARectilinearPolygon(std::string_view points);

}
