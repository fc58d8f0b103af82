#pragma once

#include <functional>

#include "geometry/ScaleMesh.h"

// A tile of the drawing grid, on which rooms can be drawn. Its object has a ScaleMesh and a box collider.
class Bauflaeche {
public:
    explicit Bauflaeche(Ref<Object> obj) : Obj(obj) {}

    Ref<Object> Obj;
    int Etage = 0;
    bool Belegt = false;
    bool Selektiert = false;

    CustomRect GetRect() const { return Obj->Get<ScaleMesh>()->GetRect(); }
    void UpdateCollider();  // after a change of size

    // All whose colliders touch the tile and whose names contain this.
    std::vector<Ref<Object>> ObjekteImUmkreisByName(std::string_view name) const;
    // What the tile shares with a neighbour, if that is a whole cell of the grid with its walls. Asks for tiles by the
    // names of their objects; those without a tile are passed over.
    std::optional<CustomRect> FreieFlaeche(const std::function<const Bauflaeche*(const std::string&)>& tileNamed,
                                           const Decimal& cellSize) const;
};
