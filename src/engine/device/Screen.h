#pragma once

#include "engine/base/Event.h"
#include "engine/base/Vector.h"

// The window's picture area. The frame loop tells its size.
namespace Screen {

glm::ivec2 Size();  // pixels
float Dpi();        // 0 when unknown
bool Landscape();   // wider than high
inline Event<> OnResize;

// How a device may be held. Turning it is the system's business; in a window this is only remembered.
enum class Turning { All, LandscapeOnly };
void AllowTurning(Turning turning);
Turning AllowedTurning();

// For the frame loop.
void Set(glm::ivec2 size, float dpi);

}
