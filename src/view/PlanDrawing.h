#pragma once

#include "view/Pieces.h"
#include "view/SeenRoom.h"

// How a room is highlighted.
enum class RoomLook { Plain, Chosen, ToJoin, ToDelete };

// Builds the shape of a floor plan. Line widths are in canvas units, so lines look equally thin at every zoom.
class PlanDrawing {
public:
    explicit PlanDrawing(float unit) : m_unit(unit) {}  // size of a canvas unit in metres

    void AddRoom(const SeenRoom& room, RoomLook look, bool symbols, Coat walls = Coat::PlanWall);
    void AddShadow(const SeenRoom& room);  // walls of a room on the storey below
    void AddTiles(const std::vector<PlanRect>& tiles);
    void AddFrame(const SeenRoom& room, const SeenElement& element);
    static Area Symbol(const SeenRoom& room, const SeenElement& element);  // area that the element covers on the plan
    static Area Leaf(const SeenRoom& room, const SeenElement& door);       // line of the open door leaf
    static Area Framed(const SeenRoom& room, const SeenElement& element);  // area that `AddFrame` surrounds

    std::shared_ptr<Shape> Take() { return m_pieces.Take(); }

private:
    void AddWall(Coat coat, const SeenWall& wall);
    void AddWindow(const SeenWall& wall, const SeenElement& window);
    void AddDoor(const SeenWall& wall, const SeenElement& door, bool leaf);
    void AddHeater(const SeenWall& wall, const SeenElement& heater);

    void Fill(Coat coat, vec2 a, vec2 b);  // rectangle between two opposite corners
    void Fill(Coat coat, const Area& area) { Fill(coat, area.Low, area.High()); }
    void Face(Coat coat, vec2 a, vec2 b, vec2 c, vec2 d);
    void Line(Coat coat, vec2 from, vec2 to, float units);  // `units` is the width in canvas units

    float m_unit;
    Pieces m_pieces;
};
