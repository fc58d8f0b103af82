#pragma once

#include "screens/check/EnergyCheck.h"

// Shows the children of its object, and lets it be touched, only beside a neighbouring building that exists, and only
// while a certain page or view of the energy check is open or the house is seen from above.
class ActiveInAplicationState : public Component {
public:
    ProgrammKontext ActiveState = ProgrammKontext::GebaeudeForm;
    Extras ActiveExtra = Extras::None;  // in SceneMode::Kamera, which has views in place of pages
    NebengebaeudeTyp Neighbour = NebengebaeudeTyp::Right;

    void OnFrame() override;
    static void Describe(Kind& kind);
};
