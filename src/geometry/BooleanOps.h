#pragma once

#include "engine/scene/Scene.h"

// Cuts windows into walls and closes the holes again.
namespace BooleanOps {

enum class Operation { Subtract, Union, Intersection };

// Changes the target's mesh. Its parts keep their materials, and what comes from the brush becomes one more part with
// the brush's material. Both have to be closed.
void Carve(Ref<Object> target, Ref<Object> brush, Operation operation = Operation::Subtract);

}
