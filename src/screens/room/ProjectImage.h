#pragma once

#include "engine/scene/Object.h"

class Projekt;
class Picture;

// Pictures of what is on the screen, kept with the open project.
namespace ProjectImage {

// The middle of the screen as it is, in the shape of a project's tile.
Picture Tile();

// A photo of the screen, without the button that takes it.
Routine TakeScreenshot(Ref<Object> button, Ref<Projekt> project);

}
