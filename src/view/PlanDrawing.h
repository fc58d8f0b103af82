#pragma once

#include "view/Pieces.h"
#include "view/SeenRoom.h"

// How a room stands out among the others.
enum class RoomLook { Plain, Chosen, ToJoin, ToDelete };

// Draws rooms as they are seen from above. Thin lines are equally thin however near the user looks.
class PlanDrawing {
public:
    explicit PlanDrawing(float unit) : m_unit(unit) {}  // of the screen, in metres

    void AddRoom(const SeenRoom& room, RoomLook look, bool symbols, Coat walls = Coat::PlanWall);
    void AddShadow(const SeenRoom& room);  // of a room on the storey below
    void AddTiles(const std::vector<PlanRect>& tiles);
    void AddFrame(const SeenRoom& room, const SeenElement& element);
    static Area Symbol(const SeenRoom& room, const SeenElement& element);  // what is seen of it
    static Area Leaf(const SeenRoom& room, const SeenElement& door);       // that is open
    static Area Framed(const SeenRoom& room, const SeenElement& element);

    std::shared_ptr<Shape> Take() { return m_pieces.Take(); }

private:
    void AddWall(Coat coat, const SeenWall& wall);
    void AddWindow(const SeenWall& wall, const SeenElement& window);
    void AddDoor(const SeenWall& wall, const SeenElement& door, bool leaf);
    void AddHeater(const SeenWall& wall, const SeenElement& heater);

    void Fill(Coat coat, vec2 a, vec2 b);  // between two corners
    void Fill(Coat coat, const Area& area) { Fill(coat, area.Low, area.High()); }
    void Face(Coat coat, vec2 a, vec2 b, vec2 c, vec2 d);
    void Line(Coat coat, vec2 from, vec2 to, float units);

    float m_unit;
    Pieces m_pieces;
};
