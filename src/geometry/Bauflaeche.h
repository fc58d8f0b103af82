#pragma once

#include <optional>

#include "geometry/ScaleMesh.h"

// A drawing tile as an object of the scene, with a `ScaleMesh` and a box collider. Its size includes the walls around
// it. The floor plan draws its tiles itself, see plan/Bauflaechen.h.
class Bauflaeche {
public:
    explicit Bauflaeche(Ref<Object> obj) : Obj(obj) {}

    Ref<Object> Obj;
    int Etage = 0;
    bool Belegt = false;      // a room stands there
    bool Selektiert = false;  // the user has drawn a cell there

    PlanRect GetRect() const { return Obj->Get<ScaleMesh>()->GetRect(); }
    void UpdateCollider() const;  // after a change of the size

    // All objects that touch the tile and whose names contain `name`.
    std::vector<Ref<Object>> ObjekteImUmkreisByName(std::string_view name) const;
    // The first area that the tile shares with another one of its storey and that is as large as a cell; `grid` is the
    // inner width of a cell.
    std::optional<PlanRect> FreieFlaeche(const std::vector<Bauflaeche>& others, const Decimal& grid) const;
};
