#pragma once

#include <array>
#include <memory>
#include <string>

#include "energy/PlanShapes.h"

class Energiehaus;
class Material;

// How a part of the house is coloured: as it is built, as heated, as unheated, or transparent.
enum class Heat { AsBuilt, Warm, Cold, Glass };
enum class WindowLook { None, Single, Double, Protecting, Selected };

// How a neighbouring building is drawn: not at all, as a place where one could stand, or as an existing building.
enum class Neighbour { Hidden, SeeThrough, There };

// A neighbouring building, and the share of the house's side that it covers.
struct NeighbourLook {
    Neighbour Presence = Neighbour::Hidden;
    float Share = 1;

    bool operator==(const NeighbourLook&) const = default;
};

// What is drawn: the whole house, its ground floor from above, the layers of its construction, or the boiler room.
enum class PictureMode { Whole, FromAbove, CutOpen, Plant };

// All that the 3D picture of a house depends on. Equal looks give equal pictures.
struct HouseLook {
    static constexpr int MOST_STOREYS_WITH_SIGNS = 9;  // houses with more storeys have no storey signs
    // Height of the eaves of a house with one storey.
    static constexpr float EAVES_OF_ONE = PlanShape::GROUND_FLOOR + PlanShape::STOREY;

    HouseTypes Form = HouseTypes::U_House;
    int Storeys = 1;
    Dachtypen Roof = Dachtypen::Satteldach;
    bool Solar = false;  // whether the solar modules are in use
    HausTypologie AgeClass = HausTypologie::b1958;
    HouseUse Use = HouseUse::Einfamilien;
    bool Timbered = false;
    std::string Number = {};                             // house number beside the door
    Heat Walls = Heat::AsBuilt, Cellar = Heat::AsBuilt;  // Cellar is Glass in a house without one
    // Lower and upper storey of the attic. Any value of Attic but AsBuilt opens the front of the roof and shows both.
    Heat Attic = Heat::AsBuilt, Top = Heat::AsBuilt;
    double CellarBelowGround = 1;                        // share of the cellar that lies below the ground
    std::array<WindowLook, 8> Windows{}, RoofWindows{};  // by side, A to H
    std::array<NeighbourLook, 2> Neighbours{};           // left and right
    bool Handles = false;                                // whether existing neighbours have handles for dragging
    PictureMode DrawnAs = PictureMode::Whole;
    float ExplosionFactor = 0;  // distance at which the layers of the house float one above the other; 0: it is whole
    float StoreyHeight = PlanShape::STOREY, CellarHeight = 6.9f;  // in units of the picture
    // Facades of single sides, A to H, up to the eaves, while Walls is AsBuilt. Null: as AgeClass demands.
    std::array<std::shared_ptr<Material>, 8> Facades{};

    const PlanShape& Plan() const { return PlanShape::Of(Form); }
    // Height of the ground at the house. In a house that is cut open, it leaves the layers of the lowest floor visible.
    float GroundHeight() const {
        return DrawnAs == PictureMode::CutOpen ? 2.4f : 1.2f + 2.3f * float(CellarBelowGround);
    }
    float EavesHeight() const { return PlanShape::GROUND_FLOOR + StoreyHeight * float(Storeys); }
    bool operator==(const HouseLook&) const = default;
};

// The look of a stored house while a page is open: KorpusKeller shows which storeys are heated, Dach which parts of the
// attic, GebaeudeForm adds handles to the neighbours, and Fenster hides the neighbours, which would cover walls.
HouseLook LookOf(const Energiehaus& house, ProgrammKontext page = ProgrammKontext::None);
