#pragma once

#include "engine/ui/Rect.h"

// The topmost canvas that is shown: parent of pop-ups and overlays, and the size for panels that have to fit on the
// screen. Canvases tagged "Guide", which only explain what lies below them, do not count.
namespace VisibleCanvas {

void Add(Ref<Rect> rect);    // draws `rect` above the screens; it slides away with them
void Cover(Ref<Rect> rect);  // draws `rect` above the screens; it stays when they slide away
vec2 Size();                 // in canvas units; 0 if no canvas is shown

}
