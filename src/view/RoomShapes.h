#pragma once

#include "view/Pieces.h"
#include "view/SeenRoom.h"

// A room in 3D, a shape for each kind of thing in it. Walls are built with their holes. Where another room lies behind
// a wall, each builds its half in its own colour: no two faces lie on each other, and light passes each wall once.
class RoomShapes {
public:
    // With the other rooms of its storey, or those of them that touch it.
    RoomShapes(const SeenRoom& room, const std::vector<const SeenRoom*>& others);

    std::shared_ptr<Shape> Floor(Coat coat) const;
    std::shared_ptr<Shape> Ceiling(Coat coat) const;
    std::shared_ptr<Shape> Walls() const;
    std::shared_ptr<Shape> Windows() const;
    std::shared_ptr<Shape> Doors() const;
    std::shared_ptr<Shape> Heaters() const;  // a part for each, then the pipes in the floor

    // What they fill, above the floor.
    static Box BoxOf(const SeenRoom& room);
    static Box BoxOf(const SeenWall& wall, const SeenElement& element);

private:
    struct Piece {
        float From, To;
        float Outer;            // its outer edge, from the middle of the wall into the room
        bool IsShared = false;  // with another room behind it, whose half of the wall begins there
    };
    // A wall from above: where its inner side and its middle end at the next walls, and its outer side in pieces.
    struct Band {
        const SeenWall* Wall;
        vec2 Inner, Middle;
        std::vector<Piece> Pieces;
        std::vector<const SeenElement*> Holes;  // along it
    };
    void AddPlate(Pieces& pieces, Coat coat, float height) const;
    void AddEdges(Pieces& pieces, Coat coat, float height, float into, vec2 Band::*ends) const;

    const SeenRoom& m_room;
    std::vector<Band> m_bands;
};
