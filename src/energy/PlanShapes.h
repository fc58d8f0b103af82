#pragma once

#include <string>
#include <vector>

#include "base/EnumClasses.h"
#include "engine/base/Vector.h"

// What a house of the energy check can look like from above, as a table of four. All that differs between them follows
// from it; no code asks for a shape by its name.
//
// Seen from above, x leads away from the street and z to the left, 2.9 to a metre. The picture has one size for each
// shape, whatever lengths are typed.
struct PlanShape {
    enum class View { None, Front, FrontLeft, FrontRight, FrontalLeft, FrontalRight, Left, Right, Back };
    enum class Axis { X, Z };

    // Seen from outside a wall runs from its beginning to the right, until the next one begins.
    struct Side {
        char Letter;
        vec2 Begin;
        double Length;           // of a new house, in metres
        std::string_view SumOf;  // sides; none: it is typed
        View SeenFrom;           // none: no outer wall, but the depth of a part of the house
    };
    struct Wing {
        vec2 Low, High;
        Axis Ridge;              // along this one
        std::string_view Floor;  // the two sides that make it
    };
    struct Wall {
        char Side;
        vec2 From, To;

        float Length() const { return glm::distance(From, To); }
        vec2 Way() const { return (To - From) / Length(); }
        vec2 Outwards() const { return {Way().y, -Way().x}; }
        bool FacesStreet() const { return Outwards().x < -0.5f; }
    };

    std::vector<Side> Sides;  // in the order of their walls
    std::vector<Wing> Wings;  // each has a roof; the first one's ridge runs through
    float Door;               // its z, in the wall next to the street

    static const PlanShape& Of(HouseTypes type);  // what is none of the four is a U shape

    bool Has(char side) const;
    const Side& operator[](char side) const;  // throws for a side that it has not
    std::vector<Wall> Walls() const;
    float Heading(char side) const;  // of who looks out there: degrees from z on, clockwise seen from above
    char TouchedBy(NebengebaeudeTyp neighbour) const;
    std::string Gables(Dachtypen roof) const;  // the sides whose walls go on under it
};
