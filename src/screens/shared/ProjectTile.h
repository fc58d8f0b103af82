#pragma once

#include "engine/device/Screen.h"
#include "engine/resources/Picture.h"

// Takes the preview picture for a project's tile from the screen. `part` is the size in pixels of the area that counts,
// from the lower left corner; the picture is the middle of this area.
namespace ProjectTile {

vec2 Size(vec2 part = vec2(Screen::Size()));  // in pixels: the largest area with a tile's aspect ratio
Picture Take(vec2 part = vec2(Screen::Size()));

}
