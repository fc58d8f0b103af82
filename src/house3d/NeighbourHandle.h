#pragma once

#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "house3d/DrawnHouse.h"

// On the object of a DrawnHouse: lets the user pull the ends of its neighbours. While one is held, the house shows how
// much of the side it covers; nothing is stored before it is let go.
class NeighbourHandle : public Component {
public:
    Event<> OnHeld;  // controls over the house can make room
    Event<NebengebaeudeTyp, float> OnLetGo;

    void OnFrame() override;
    void OnDeactivate() override { m_held.reset(); }
    static void Describe(Kind& kind) { kind.Brings<DrawnHouse>(); }

private:
    void TakeHold(const Pointer& finger);
    void Pull(vec2 pixel);
    void LetGo();
    float ShareOfHeld() const;        // of its side, that the neighbour covers
    float ShareAt(vec2 pixel) const;  // if it ended there

    std::optional<NebengebaeudeTyp> m_held;
    int m_finger = 0;    // that holds it
    float m_offset = 0;  // between the finger and the end of the neighbour
};
