#pragma once

#include "engine/base/Event.h"
#include "engine/base/Vector.h"

// Size and density of the window's drawing area, as the frame loop has last reported them.
namespace Screen {

glm::ivec2 Size();  // pixels
float Dpi();        // 0 when unknown
bool Landscape();   // wider than high
inline Event<> OnResize;

// The orientations in which a handheld device can be used. The value is only stored: rotation is up to the system.
enum class Turning { All, LandscapeOnly };
void AllowTurning(Turning turning);
Turning AllowedTurning();

// Called by the frame loop alone.
void Set(glm::ivec2 size, float dpi);

}
