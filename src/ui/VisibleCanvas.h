#pragma once

#include "engine/ui/Rect.h"

// The topmost canvas that is shown: parent of pop-ups and overlays, and the size for panels that have to fit on the
// screen. Ignores canvases tagged "Guide": the overlay of the guided tour, and the request to turn the device.
namespace VisibleCanvas {

void Add(Ref<Rect> rect);         // draws `rect` above the screens; it slides away with them
void AddOverlay(Ref<Rect> rect);  // draws `rect` above the screens; it stays when they slide away
vec2 Size();                      // in canvas units; 0 if no canvas is shown

}
