#pragma once

#include <functional>

#include "engine/ui/Rect.h"

// The canvas that the user sees, whichever screens are on it. Pop-ups and overlays lie on it, and what has to fit into
// it asks for its size.
namespace VisibleCanvas {

// Where things are put that lie over a screen. The screens say so; until then it is the uppermost canvas itself.
inline std::function<Ref<Rect>()> Content;

void Add(Ref<Rect> rect);  // on top of all; it keeps its own layout
vec2 Size();               // canvas units; 0 without a canvas

}
