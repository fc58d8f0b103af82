#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

// What a user can see at the moment, and finding it by what a user would call it. For tests and the driver.
namespace OnScreen {

struct Thing {
    Ref<class Object> Object;
    int Depth;         // below other things
    std::string Text;  // that it shows
    Area Box;          // all of it, in pixels
    Area Seen;         // the part that is neither clipped nor outside the window; not empty, or something below is seen
};

// In drawing order: the world first, parents before children.
std::vector<Thing> All();
// By a shown text, an object's name, or a path like Content/NextButton. What is covered comes last, else the order is
// that of reading.
std::vector<Thing> Named(std::string_view what);
// Indented names, kinds, texts, and boxes in pixels from the upper left corner.
std::string Tree();

}
