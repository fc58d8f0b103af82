#pragma once

#include <vector>

#include "engine/scene/Object.h"

class Projekt;

// Takes pictures of the screen, and stores them in the open project.
namespace ProjectImage {

// Stores a screenshot among the photos of the project. The objects in `without` are hidden in the picture.
Routine TakeScreenshot(std::vector<Ref<Object>> without, Ref<Projekt> project);

// Stores the plan of the ground floor as the preview in the project's tile; if the ground floor has no rooms, that of
// the nearest storey that has some. Restores cameras and editor afterwards.
Routine TakePlan(Ref<Object> controls);

}
