#pragma once

#include "engine/draw/Gl.h"

// Draws all canvases over what is there already.
void DrawCanvases(const Gl::Target& target);
