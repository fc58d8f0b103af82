#pragma once

#include "engine/scene/Object.h"

// Moves the visible parts of an object apart: each by `distance` in the direction in which it faces, together with its
// own parts. The negative distance puts them back.
void ExplosionDrawing(const Object& object, float distance = 5);
