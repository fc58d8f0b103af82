#pragma once

#include "view/SeenRoom.h"
#include "view/ShapeBuilder.h"

// How a room is highlighted.
enum class RoomHighlight { Plain, Chosen, ToJoin, ToDelete };

// Builds the shape of a floor plan. Line widths are in canvas units, so lines look equally thin at every zoom.
class PlanDrawing {
public:
    explicit PlanDrawing(float unit) : m_unit(unit) {}  // size of a canvas unit in metres

    void AddRoom(const SeenRoom& room, RoomHighlight look, bool symbols, RoomMaterial walls = RoomMaterial::PlanWall);
    void AddShadow(const SeenRoom& room);  // walls of a room on the storey below
    void AddTiles(const std::vector<PlanRect>& tiles);
    void AddFrame(const SeenRoom& room, const SeenElement& element);
    static Area Symbol(const SeenRoom& room, const SeenElement& element);  // area that the element covers on the plan
    static Area Leaf(const SeenRoom& room, const SeenElement& door);       // line of the open door leaf
    static Area Framed(const SeenRoom& room, const SeenElement& element);  // area that `AddFrame` surrounds

    std::shared_ptr<Shape> Build() { return m_builder.Build(); }

private:
    void AddWall(RoomMaterial material, const SeenWall& wall);
    void AddWindow(const SeenWall& wall, const SeenElement& window);
    void AddDoor(const SeenWall& wall, const SeenElement& door, bool leaf);
    void AddHeater(const SeenWall& wall, const SeenElement& heater);

    void Fill(RoomMaterial material, vec2 a, vec2 b);  // rectangle between two opposite corners
    void Fill(RoomMaterial material, const Area& area) { Fill(material, area.Low, area.High()); }
    void Face(RoomMaterial material, vec2 a, vec2 b, vec2 c, vec2 d);
    void Line(RoomMaterial material, vec2 from, vec2 to, float units);  // `units` is the width in canvas units

    float m_unit;
    ShapeBuilder m_builder;
};
