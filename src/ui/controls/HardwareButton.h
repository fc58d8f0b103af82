#pragma once

#include "engine/scene/Kind.h"

// Takes the back key, unless something that lies over its object has taken it.
class HardwareButton : public Component {
public:
    Event<> OnHardwareBackButtonClicked;
    static inline bool BlockButtonClick = false;  // nobody hears of it

    bool OnStroke(const Stroke& stroke) override;
};

// Lets no key through to what its object covers.
class KeyShield : public Component {
public:
    bool OnStroke(const Stroke&) override { return true; }
};
