#pragma once

#include "base/Sides.h"
#include "plan/Vector3d.h"

// Directions on the plan that enumerations stand for.

Vector3d wandAusrichtungToVector3(WandAusrichtung side);
// From the walls of a cell into its room: what stands in the cell moves there to keep clear of them.
vec3 getOffsetVector(TeilraumKategorie kategorie);
