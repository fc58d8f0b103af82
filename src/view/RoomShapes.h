#pragma once

#include "view/SeenRoom.h"
#include "view/ShapeBuilder.h"

// Builds the 3D shapes of a room, one for each kind of thing. Walls have holes for windows and doors. Of a wall between
// two rooms, each room builds its half in its own colour: no two faces coincide, and light passes the wall once.
class RoomShapes {
public:
    // `rooms` are all rooms of the storey, or at least this one and those that touch it.
    RoomShapes(const SeenRoom& room, const std::vector<const SeenRoom*>& rooms);

    std::shared_ptr<Shape> Floor(RoomMaterial material) const;
    std::shared_ptr<Shape> Ceiling(RoomMaterial material) const;
    std::shared_ptr<Shape> Walls() const;
    std::shared_ptr<Shape> Windows() const;
    std::shared_ptr<Shape> Doors() const;
    std::shared_ptr<Shape> Heaters() const;  // a part for each heater, then the pipes of floor heatings

    // Bounding boxes for hit tests, without the floor slab.
    static Box BoxOf(const SeenRoom& room);
    static Box BoxOf(const SeenWall& wall, const SeenElement& element);

private:
    struct Piece {
        float From, To;
        float Outer;            // position of the outer face: distance from the centre line into the room
        bool IsShared = false;  // a room lies behind, whose half of the wall begins at `Outer`
    };
    // A wall seen from above. `Inner` and `Middle` are the ends of its inner face and of its centre line, and `Pieces`
    // form its outer face.
    struct Band {
        const SeenWall* Wall;
        vec2 Inner, Middle;
        std::vector<Piece> Pieces;
        std::vector<const SeenElement*> Holes;  // windows and doors, in their order along the wall
    };
    std::vector<std::vector<Piece>> SharedPieces(const std::vector<const SeenRoom*>& rooms) const;
    void AddPlate(ShapeBuilder& builder, RoomMaterial material, float height) const;
    void AddEdges(ShapeBuilder& builder, RoomMaterial material, float height, float into, vec2 Band::*ends) const;

    const SeenRoom& m_room;
    std::vector<Band> m_bands;
};
