#pragma once

#include "engine/draw/Gl.h"

// Draws what the cameras see, in their order. Everything before them is cleared; without a camera the ground is black.
void DrawWorld(const Gl::Target& target);
