#pragma once

#include "engine/base/EnumTable.h"
#include "engine/world/Shape.h"

// Whatever rooms are made of: a material each, of that name. On the plan later ones lie on top.
enum class Coat {
    Shadow,
    Tile,
    TileEdge,
    Floor,
    FloorChosen,
    FloorToJoin,
    FloorToDelete,
    FloorHeating,
    PlanWall,
    WallToFurnish,
    Opening,
    Glazing,
    Swing,
    Leaf,
    Radiator,
    Rib,
    Frame,
    // in 3D
    Slab,
    SlabChosen,
    Ceiling,
    Warm,
    Cold,
    Blank,
    Pane,
    Sash,
    Door,
    Heater,
    HeaterNear,
    HeaterMiddle,
    HeaterFar,
    Boiler,
    BoilerFront,
    Supply,
    Return,
    MarkBody,
    MarkEdge
};
const std::shared_ptr<Material>& MaterialOf(Coat coat);

// Collects flat faces into a shape with a part for each coat.
class Pieces {
public:
    // A face with four corners, given in either direction; seen from where its front points.
    void Add(Coat coat, vec3 front, vec3 a, vec3 b, vec3 c, vec3 d);
    void NewPart() { m_parts = {}; }              // for what comes now, also in a coat that is there
    void AddBox(Coat coat, vec3 low, vec3 high);  // without its bottom

    bool Empty() const { return m_shape.Vertices.empty(); }
    std::shared_ptr<Shape> Take();

private:
    Shape m_shape;
    EnumTable<Coat, int> m_parts;  // the number of its part, from 1 on
};
