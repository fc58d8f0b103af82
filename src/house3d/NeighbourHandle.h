#pragma once

#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "house3d/DrawnHouse.h"

// Component of a DrawnHouse, with which the user drags the ends of the neighbouring buildings. During a drag only the
// picture changes; the code that stores the result handles OnDragFinished.
class NeighbourHandle : public Component {
public:
    Event<> OnDragBegan;  // a drag begins: controls over the house can make room
    Event<NebengebaeudeTyp, float>
        OnDragFinished;  // a drag ends: the neighbour, and the share of the side that it covers

    void OnFrame() override;
    void OnDeactivate() override { m_held.reset(); }
    static void Describe(Kind& kind) { kind.Requires<DrawnHouse>(); }

private:
    void TakeHold(const Pointer& finger);
    void Pull(vec2 pixel);
    void LetGo();
    float ShareOfHeld() const;        // share of the side that the held neighbour covers
    float ShareAt(vec2 pixel) const;  // share if the held neighbour ended under the pixel

    std::optional<NebengebaeudeTyp> m_held;
    int m_finger = 0;    // identifier of the dragging finger
    float m_offset = 0;  // from the finger to the end of the neighbour, as a share of the side
};
