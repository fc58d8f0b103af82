#pragma once

#include <memory>

#include "engine/scene/Routine.h"

class Projekt;

// A scene in which the house of a project is captured. It takes its place here when the app is put together. Only
// GUIController calls it.
class GUIScene {
public:
    virtual ~GUIScene() = default;

    // Ends when the house can be seen. What it throws means that this house cannot be shown.
    virtual Routine Show(std::shared_ptr<Projekt> project) = 0;
    virtual void Hide() = 0;  // the project screens cover it again

    static inline std::unique_ptr<GUIScene> Rooms;  // room by room, below the scene's "Raumerfassung"
    static inline std::unique_ptr<GUIScene> House;  // as a whole, for the energy check, below "Kelvora"
};
