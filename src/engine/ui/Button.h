#pragma once

#include "engine/ui/Selectable.h"

// A control that raises OnClick when it is tapped, or pressed with a key.
class Button : public Selectable {
public:
    Event<> OnClick;

    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);
};
