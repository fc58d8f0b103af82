#include "geometry/SetPivotPoint.h"

#include "engine/world/Collider.h"
#include "engine/world/Mesh.h"

void SetPivotPoint(Object& object, vec3 pivot) {
    Shape& shape = object.Get<Mesh>()->EditShape();
    const Box bounds = shape.Bounds();
    const vec3 origin = bounds.Centre + bounds.Half * pivot;
    for (vec3& vertex : shape.Vertices) vertex -= origin;
    shape.Touch();
    if (const Ref<BoxCollider> collider = object.Get<BoxCollider>()) collider->Centre = *collider->Centre - origin;
    object.SetPosition(object.ToWorld(origin));
}
