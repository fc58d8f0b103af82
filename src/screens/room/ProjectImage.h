#pragma once

#include "engine/scene/Object.h"

class Projekt;
class Picture;

// Pictures of what is on the screen, kept with the open project.
namespace ProjectImage {

// The middle of the screen, in the shape of a project's tile: how many pixels it takes, and how it looks.
vec2 TileSize();
Picture Tile();

// A photo of the screen, without the button that takes it.
Routine TakeScreenshot(Ref<Object> button, Ref<Projekt> project);

}
