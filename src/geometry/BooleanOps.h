#pragma once

#include "engine/world/Mesh.h"
#include "geometry/Solid.h"

// Boolean operations on the shapes of scene objects: `Subtract` cuts a window into a wall, and `Union` with the same
// brush closes the hole. The brush remains. Shapes must be closed, as those of `Shape::Box`, and so is the result, even
// where faces of both lie in one plane. Captured rooms need no cutting: `RoomShapes` leaves the holes in their walls.
namespace BooleanOps {

using Solid::Operation;

// Changes the shape of the target. Its parts keep their materials. The faces that come from the brush become a new
// part, with the brush's material.
void Carve(Ref<Object> target, Ref<Object> brush, Operation operation = Operation::Subtract);

}

// Cuts object `b` out of object `a` when the scene starts, and destroys `b`.
class BoolOp : public Component {
public:
    Ref<Object> a, b;

    void OnStart() override;
    static void Describe(Kind& kind);
};
