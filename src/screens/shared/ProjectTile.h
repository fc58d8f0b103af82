#pragma once

#include "engine/device/Screen.h"
#include "engine/resources/Picture.h"

// The picture of a project in the list, taken of what is on the screen: the middle of a part of it that begins at the
// lower left.
namespace ProjectTile {

vec2 Size(vec2 part = vec2(Screen::Size()));  // in pixels, the largest in the shape of a tile
Picture Take(vec2 part = vec2(Screen::Size()));

}
