#include "geometry/Bauflaeche.h"

#include "engine/world/World.h"

void Bauflaeche::UpdateCollider() { Obj->Get<BoxCollider>()->Size = Obj->Get<ScaleMesh>()->Scale().ToVector3(); }

std::vector<Ref<Object>> Bauflaeche::ObjekteImUmkreisByName(std::string_view name) const {
    const Ref<ScaleMesh> box = Obj->Get<ScaleMesh>();
    std::vector<Ref<Object>> found;
    for (const Ref<Collider>& collider : World::Overlaps({box->Center.ToVector3(), box->Scale().ToVector3() * 0.5f}))
        if (collider->Name().find(name) != std::string::npos) found.push_back(collider->Host());
    return found;
}

std::optional<CustomRect> Bauflaeche::FreieFlaeche(
    const std::function<const Bauflaeche*(const std::string&)>& tileNamed, const Decimal& cellSize) const {
    const Decimal side = cellSize + 0.2_d;
    for (const Ref<Object>& object : ObjekteImUmkreisByName("Bauflaeche_")) {
        const Bauflaeche* other = object == Obj ? nullptr : tileNamed(object->Name);
        if (!other) continue;
        const auto shared = Intersects(GetRect(), other->GetRect());
        if (shared && Decimal(shared->width).Round(2) == side && Decimal(shared->height).Round(2) == side)
            return shared;
    }
    return std::nullopt;
}
