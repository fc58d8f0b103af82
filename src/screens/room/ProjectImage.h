#pragma once

#include <vector>

#include "engine/scene/Object.h"

class Projekt;

// Pictures of what is on the screen, kept with the open project.
namespace ProjectImage {

// A photo of the screen, without what the user needs only there.
Routine TakeScreenshot(std::vector<Ref<Object>> without, Ref<Projekt> project);

// The plan of the ground floor, for the project's tile; of another storey if only that has rooms. All is seen as before
// afterwards.
Routine TakePlan(Ref<Object> controls);

}
