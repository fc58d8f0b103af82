#pragma once

#include <memory>

#include "engine/scene/Routine.h"

class Projekt;

// Interface of the scenes in which the house of a project is captured. The app sets both instances at its start; only
// GUIController calls them.
class GUIScene {
public:
    virtual ~GUIScene() = default;

    // Finishes when the house is visible. An exception means that this house cannot be shown.
    virtual Routine Show(std::shared_ptr<Projekt> project) = 0;
    virtual void Hide() = 0;  // called when the project screens or the other scene are shown instead

    static inline std::unique_ptr<GUIScene> Rooms;  // captures a house room by room; root object "Raumerfassung"
    static inline std::unique_ptr<GUIScene> House;  // captures a whole house (energy check); root object "Kelvora"
};
