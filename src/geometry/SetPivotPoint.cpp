#include "geometry/SetPivotPoint.h"

#include "engine/world/Collider.h"
#include "engine/world/Mesh.h"

void SetPivotPoint(Object& object, vec3 pivot) {
    const Ref<Mesh> mesh = object.Get<Mesh>();
    if (!mesh || !*mesh->Shape) return;
    const auto moved = std::make_shared<Shape>(**mesh->Shape);
    const vec3 origin = moved->Bounds().Centre + moved->Bounds().Half * pivot;
    moved->Move(-origin);
    mesh->Shape = moved;
    if (const Ref<BoxCollider> collider = object.Get<BoxCollider>()) collider->Centre -= origin;
    object.SetPosition(object.ToWorld(origin));
}
