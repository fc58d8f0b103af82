#pragma once

#include "engine/scene/Kind.h"
#include "house3d/Poses.h"

// Moves the camera of its object around the house of the energy check, which stands at the origin.
class HouseCamera : public Component {
public:
    // Whether dragging the lawn sideways turns the view: the further the finger is from where it began, the faster.
    bool TurnsByDrag = false;

    // Each of these functions stops a movement of the camera that is still running.
    RoutineHandle Ride(Pose to);   // moves smoothly, in less than a second
    RoutineHandle Intro(Pose to);  // comes from high above, once the loading screen is gone
    void Present(Pose from);       // rides to the pose, then circles the house until it is stopped
    void Jump(const Pose& to);     // moves at once
    void Stop();

    void Turn(float degrees);  // around the house, clockwise as seen from above
    // Moves and rotates the camera once, along and about its own axes.
    void Fly(vec3 offset, vec3 degrees);

    void OnFrame() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    Routine Riding(Pose to);
    Routine Arriving(Pose to);
    Routine Presenting(Pose from);

    RoutineHandle m_ride;
    std::optional<vec2> m_dragFrom;  // where the dragging finger began or last rested
    int m_finger = 0;                // identifier of the dragging finger
};
