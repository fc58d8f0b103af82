#pragma once

#include "engine/ui/Rect.h"

// The canvas that the user sees, whichever screens are on it. Pop-ups and overlays lie on it, and what has to fit into
// it asks for its size. A canvas with the tag "Guide" only explains what lies below it, and does not count.
namespace VisibleCanvas {

void Add(Ref<Rect> rect);    // on top of all; it keeps its own layout
void Cover(Ref<Rect> rect);  // the same, but it stays when the screens slide away
vec2 Size();                 // canvas units; 0 without a canvas

}
