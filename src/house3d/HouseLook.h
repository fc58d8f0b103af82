#pragma once

#include <array>
#include <string>

#include "energy/PlanShapes.h"

class Energiehaus;

enum class Heat { AsBuilt, Warm, Cold, Glass };
enum class WindowLook { None, Single, Double, Protecting, Selected };

enum class Neighbour { Hidden, SeeThrough, There };

// The building beside the house, and how much of the side it covers.
struct NeighbourLook {
    Neighbour Is = Neighbour::Hidden;
    float Share = 1;

    bool operator==(const NeighbourLook&) const = default;
};

enum class Drawn { Whole, FromAbove, CutOpen, Plant };

// All that the picture of a house depends on. Equal looks are equal pictures.
struct HouseLook {
    static constexpr int MOST_SIGNED = 9;  // houses with more storeys never have signs on them
    static constexpr float EAVES_OF_ONE = 11.5f;

    HouseTypes Form = HouseTypes::U_House;
    int Storeys = 1;
    Dachtypen Roof = Dachtypen::Satteldach;
    bool Solar = false;  // its modules shine
    HausTypologie Year = HausTypologie::b1958;
    HouseUse Use = HouseUse::Einfamilien;
    bool Timbered = false;
    std::string Number = {};                             // on the wall
    Heat Walls = Heat::AsBuilt, Cellar = Heat::AsBuilt;  // a cellar that is not there is glass
    Heat Attic = Heat::AsBuilt, Top = Heat::AsBuilt;     // others take the front of the roof off
    double Ground = 1;                                   // how much of the cellar it hides
    std::array<WindowLook, 8> Windows{};                 // of the sides A to H
    std::array<NeighbourLook, 2> Neighbours{};           // left and right
    bool Handles = false;                                // to pull the neighbours that are there
    Drawn As = Drawn::Whole;
    bool Exploded = false;  // its parts float one above the other

    const PlanShape& Plan() const { return PlanShape::Of(Form); }
    // Cut open, a house shows the layers of its lowest floor, however deep its cellar lies.
    float GroundHeight() const { return As == Drawn::CutOpen ? 2.4f : 1.2f + 2.3f * float(Ground); }
    float EavesHeight() const { return EAVES_OF_ONE + 8 * float(Storeys - 1); }
    bool operator==(const HouseLook&) const = default;
};

// A stored house, as it looks while a page is open: that of storeys and cellar shows what is heated, that of the roof
// what lies below it, that of the plan shape has handles, and that of windows hides no wall.
HouseLook LookOf(const Energiehaus& house, ProgrammKontext page = ProgrammKontext::None);
