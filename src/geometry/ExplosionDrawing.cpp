#include "geometry/ExplosionDrawing.h"

void ExplosionDrawing(const Object& object, float distance) {
    for (const Ref<Object>& part : object.Children()) {
        if (part->Active) part->SetPosition(part->Position() + distance * part->Forward());
        ExplosionDrawing(*part, distance);
    }
}
