#pragma once

#include "engine/ui/Selectable.h"

// Raises an event when it is tapped.
class Button : public Selectable {
public:
    Event<> OnClick;

    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);
};
