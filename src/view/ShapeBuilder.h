#pragma once

#include "engine/base/EnumTable.h"
#include "engine/world/Shape.h"

// The materials of rooms, named as in `assets/materials.xml`. On the plan, later ones cover earlier ones.
enum class RoomMaterial {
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
    // Only in 3D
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
    BoilerConnection,
    HeaterRadiatorConnection,
    HeaterFloorConnection,
    WallCorner,
    MarkBody,
    MarkEdge
};
const std::shared_ptr<Material>& MaterialOf(RoomMaterial name);

// Builds a shape from flat faces, with one part for each material.
class ShapeBuilder {
public:
    // Adds a rectangle, visible from the side to which `front` points. The corners may go round in either direction.
    void Add(RoomMaterial material, vec3 front, vec3 a, vec3 b, vec3 c, vec3 d);
    void NewPart() { m_parts = {}; }  // the next faces begin new parts, even if their material has one
    void AddBox(RoomMaterial material, vec3 low, vec3 high);  // an axis-aligned box without its bottom face

    bool Empty() const { return m_shape.Vertices.empty(); }
    std::shared_ptr<Shape> Build();

private:
    Shape m_shape;
    EnumTable<RoomMaterial, int> m_parts;  // index of the part plus 1; 0: none yet
};
