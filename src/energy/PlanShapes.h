#pragma once

#include <string>
#include <vector>

#include "base/EnumClasses.h"
#include "engine/base/Vector.h"

// The floor plan of a house in the energy check: one of four shapes, which are defined in a table. All code that
// depends on the shape reads this table, instead of comparing HouseTypes.
//
// Points are (x, z) in the 3D picture: x leads away from the street, z to the left, 2.9 units are a metre. A shape is
// always drawn in the same size, whatever lengths the user enters.
struct PlanShape {
    enum class View { None, Front, FrontLeft, FrontRight, FrontalLeft, FrontalRight, Left, Right, Back };
    enum class Axis { X, Z };

    // A side of the house. Seen from outside, its wall runs from Begin to the right, up to the Begin of the next side.
    struct Side {
        char Letter;
        vec2 Begin;
        double Length;           // default for a new house, in metres
        std::string_view SumOf;  // letters of the sides that add up to it; empty: the user enters its length
        View SeenFrom;           // None: not an outside wall, but the depth of a wing
    };
    // A rectangular part of the house.
    struct Wing {
        vec2 Low, High;
        Axis Ridge;              // direction of its roof ridge
        std::string_view Floor;  // letters of the two sides that span its floor area; the first runs along the ridge
    };
    struct Wall {
        char Side;
        vec2 From, To;

        float Length() const { return glm::distance(From, To); }
        vec2 Direction() const { return (To - From) / Length(); }
        vec2 Outwards() const { return {Direction().y, -Direction().x}; }
        bool FacesStreet() const { return Outwards().x < -0.5f; }
    };

    static constexpr float GROUND_FLOOR = 3.5f, STOREY = 8;  // heights in the picture: of the ground floor, of a storey
    static constexpr float FRONT = -11.5f;                   // x of the walls nearest to the street, in every shape

    std::vector<Side> Sides;  // in the order in which their walls follow each other
    std::vector<Wing> Wings;  // each has its own roof; only the ridge of the first wing runs from end to end
    float Door;               // z of the middle of the front door, in the wall nearest to the street

    static const PlanShape& Of(HouseTypes type);  // the U shape for all other types

    bool Has(char side) const;
    const Side& operator[](char side) const;  // throws if the shape lacks the side
    std::vector<Wall> Walls() const;
    Wall WallOf(char side) const;
    float Heading(char side) const;  // direction that the side faces: degrees from the z axis towards the x axis
    char TouchedBy(NebengebaeudeTyp neighbour) const;
    std::string Gables(Dachtypen roof) const;  // letters of the sides whose walls continue under the roof

    // The wing whose roof slopes down to a side. Null if there is none, as above a gable.
    const Wing* SlopeOver(char side, Dachtypen roof) const;
    std::string Slopes(Dachtypen roof) const;  // letters of the sides with such a slope, in alphabetical order
};
