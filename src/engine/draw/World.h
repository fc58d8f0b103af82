#pragma once

#include "engine/draw/Gl.h"

// Clears the target to black, then draws the 3D world as seen by each active camera, in the order of Camera::Depth.
void DrawWorld(const Gl::Target& target);
