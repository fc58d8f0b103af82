#pragma once

#include "engine/scene/Object.h"

class Projekt;

// Pictures of what is on the screen, kept with the open project.
namespace ProjectImage {

// A photo of the screen, without the button that takes it.
Routine TakeScreenshot(Ref<Object> button, Ref<Projekt> project);

// The plan of the ground floor, for the project's tile; of another storey if only that has rooms. All is seen as before
// afterwards.
Routine TakePlan(Ref<Object> controls);

}
