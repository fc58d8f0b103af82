#pragma once

#include "engine/resources/Picture.h"

// Puts the scene on the screen: the 3D world first, the canvases over it.
namespace Draw {

// 0, 3 or 5: low, medium, high. Acts on textures and shadows, at once.
inline int Quality = 5;

// What is on the screen, interface included; x and y count from the lower left.
Picture Read(int x, int y, int width, int height);

// Without a window nobody sees a frame that is not read. Drawing none of the others makes tests several times faster.
inline bool OnlyWhenRead = false;

// While one of these lives the window keeps its picture: what is prepared meanwhile is not seen.
class Still {
public:
    Still() { ++s_count; }
    Still(const Still&) = delete;
    ~Still() { --s_count; }

    static bool Any() { return s_count > 0; }

private:
    static inline int s_count = 0;
};

// For the frame loop, while its window's context is current: they draw if anything visible has changed.
bool Frame();                                  // into memory
bool FrameInWindow(bool isUncovered = false);  // or if the window has lost its picture
}
