#pragma once

#include "base/EnumClasses.h"
#include "engine/scene/Kind.h"

// Shows the children of its object, and lets it be touched, only beside a neighbouring building that exists, and only
// while a certain page of the energy check is open or the house is seen from above.
class ActiveInAplicationState : public Component {
public:
    ProgrammKontext ActiveState = ProgrammKontext::GebaeudeForm;
    NebengebaeudeTyp Neighbour = NebengebaeudeTyp::Right;

    void OnFrame() override;
    static void Describe(Kind& kind);
};
