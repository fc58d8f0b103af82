#pragma once

#include "engine/base/Event.h"
#include "engine/base/Vector.h"

// Size and density of the window's drawing area, as the frame loop has last reported them.
namespace Screen {

glm::ivec2 Size();  // pixels
float Dpi();        // 0 when unknown
bool Landscape();   // wider than high
inline Event<> OnResize;

// How the device is held, if the desktop turns the picture with it. Unknown on X11.
enum class Held { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };
Held DeviceOrientation();

// The orientations that suit what is on the screen. Only the system can rotate the window, so the app reads this value
// and asks the user to turn the device.
enum class Orientations { All, LandscapeOnly };
void AllowOrientations(Orientations allowed);
Orientations AllowedOrientations();

// Called by the frame loop alone.
void Set(glm::ivec2 size, float dpi);

}
