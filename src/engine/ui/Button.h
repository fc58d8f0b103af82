#pragma once

#include "engine/ui/Selectable.h"

// A control that raises an event when tapped.
class Button : public Selectable {
public:
    Event<> OnClick;

    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);
};
