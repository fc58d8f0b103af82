#pragma once

#include "engine/scene/Kind.h"

// Raises an event for the back key, unless a component drawn above its object has handled the key.
class HardwareButton : public Component {
public:
    Event<> OnHardwareBackButtonClicked;
    static inline bool BlockButtonClick = false;  // true disables every HardwareButton, for the guided tour

    bool OnStroke(const Stroke& stroke) override;
};

// Swallows all keys, so that none reaches what its object covers.
class KeyShield : public Component {
public:
    bool OnStroke(const Stroke&) override { return true; }
};
