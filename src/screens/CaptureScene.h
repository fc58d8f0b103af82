#pragma once

#include <memory>

#include "engine/scene/Routine.h"

class Projekt;

// A scene in which the house of a project is captured. It takes its place here when the app is put together; a user who
// asks for one that is missing is told so.
class CaptureScene {
public:
    virtual ~CaptureScene() = default;

    virtual Routine Show(std::shared_ptr<Projekt> project) = 0;  // ends when the house can be seen
    virtual void Hide() = 0;                                     // the project screens cover it again

    static inline std::unique_ptr<CaptureScene> Rooms;  // room by room
    static inline std::unique_ptr<CaptureScene> House;  // as a whole in 3D, for the energy check
};
