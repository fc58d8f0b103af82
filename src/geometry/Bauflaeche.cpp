#include "geometry/Bauflaeche.h"

#include "engine/world/World.h"

void Bauflaeche::UpdateCollider() const { Obj->Get<BoxCollider>()->Size = Obj->Get<ScaleMesh>()->Scale().ToVector3(); }

std::vector<Ref<Object>> Bauflaeche::ObjekteImUmkreisByName(std::string_view name) const {
    const Ref<ScaleMesh> box = Obj->Get<ScaleMesh>();
    std::vector<Ref<Object>> found;
    for (const Ref<Collider>& collider : World::Overlaps(Box::Between(box->Min().ToVector3(), box->Max().ToVector3())))
        if (collider->Name().find(name) != std::string::npos) found.push_back(collider->Host());
    return found;
}

std::optional<PlanRect> Bauflaeche::FreieFlaeche(const std::vector<Bauflaeche>& others, const Decimal& grid) const {
    const Decimal side = grid + WALL_THICKNESS * 2;
    const PlanRect own = GetRect();
    for (const Bauflaeche& other : others) {
        if (other.Obj == Obj || other.Etage != Etage) continue;
        const PlanRect rect = other.GetRect();
        const Interval x = Common({own.Left, own.Right}, {rect.Left, rect.Right}),
                       z = Common({own.Low, own.High}, {rect.Low, rect.High});
        if (x.Length().Round(2) == side && z.Length().Round(2) == side) return PlanRect{x.Low, x.High, z.Low, z.High};
    }
    return std::nullopt;
}
