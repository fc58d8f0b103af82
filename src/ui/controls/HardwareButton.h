#pragma once

#include "engine/scene/Kind.h"

// Tells of the back key. Each of them hears of each press: those of screens act only while no pop-up is open and the
// loading screen is hidden.
class HardwareButton : public Component {
public:
    Event<> OnHardwareBackButtonClicked;
    static inline bool BlockButtonClick = false;  // nobody hears of it

    void OnFrame() override;
};
