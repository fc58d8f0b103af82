#pragma once

#include "engine/scene/Kind.h"
#include "house3d/Poses.h"

// Moves the camera on its object around the house, which stands at the origin.
class HouseCamera : public Component {
public:
    // A finger that begins on the lawn and moves aside turns the view, the faster the further it has moved.
    bool TurnsByDrag = false;

    // Each of these ends the ride or presentation before it.
    Started Ride(Pose to);
    Started Intro(Pose to);   // from high above, once the loading screen is gone
    void Present(Pose from);  // rides there, then turns round the house without end
    void Jump(const Pose& to);
    void Stop();

    void Turn(float degrees);  // round the house, clockwise seen from above
    // One step of free flight, along and about the camera's own axes.
    void Fly(vec3 way, vec3 degrees);

    void OnFrame() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

private:
    Routine Riding(Pose to);
    Routine Arriving(Pose to);
    Routine Presenting(Pose from);

    Started m_ride;
    std::optional<vec2> m_dragFrom;  // where the finger began or last rested
    int m_finger = 0;                // that drags
};
