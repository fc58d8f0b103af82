#pragma once

#include "engine/draw/Gl.h"

// Draws all canvases of the interface over the present content of the target.
void DrawCanvases(const Gl::Target& target);
