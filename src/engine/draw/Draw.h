#pragma once

#include "engine/resources/Picture.h"

// Renders the scene: first the 3D world, then the canvases of the interface over it.
namespace Draw {

// Quality of textures and shadows: 0 is low, 3 medium, 5 high. A change shows in the next frame.
inline int Quality = 5;

// Reads a part of the rendered picture, including the interface. x and y are pixels from the lower left corner.
Picture Read(int x, int y, int width, int height);

// For headless use: frames are rendered only when Read() needs them, which makes tests several times faster.
inline bool OnlyWhenRead = false;

// While a Freeze exists, the window keeps its present picture, so that the user does not see intermediate states.
class Freeze {
public:
    Freeze() { ++s_count; }
    Freeze(const Freeze&) = delete;
    ~Freeze() { --s_count; }

    static bool Any() { return s_count > 0; }

private:
    static inline int s_count = 0;
};

// For the frame loop, while the window's OpenGL context is current. Both functions render a frame if anything visible
// has changed, and return whether they have done so.
bool Frame();                                  // renders into memory, for headless use
bool FrameInWindow(bool isUncovered = false);  // `isUncovered`: the window has lost its content
}
