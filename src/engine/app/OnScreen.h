#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

// Lists the objects that are visible on the screen, and finds them by text or name. For tests and the driver.
namespace OnScreen {

struct VisibleObject {
    Ref<class Object> Object;
    int Depth;         // nesting level; 0 for root objects and canvases
    std::string Text;  // displayed text, or empty
    Area Box;          // bounding box in pixels from the lower left corner
    Area Seen;         // visible part of Box; empty if only descendants are visible
};

// All visible objects in drawing order: the 3D world before the interface, parents before children.
std::vector<VisibleObject> All();
// The visible objects with this text, name, or path of names such as Content/NextButton. Sorted from top to bottom and
// from left to right, but covered ones come last.
std::vector<VisibleObject> Named(std::string_view what);
// Describes each visible object in an indented line: name, components, text, and x, y, width and height in pixels from
// the upper left corner.
std::string Tree();

}
