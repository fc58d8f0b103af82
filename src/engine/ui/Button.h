#pragma once

#include "engine/ui/Selectable.h"

// Raises an event when it is tapped.
class Button : public Selectable {
public:
    Event<> OnClick;
    bool AsksForNumber = false;  // then what begins a number presses it as Enter does, and is for what has opened
    bool OffersList = false;     // the same for all that is typed

    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);
};
