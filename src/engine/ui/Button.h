#pragma once

#include "engine/ui/Selectable.h"

class Button : public Selectable {
public:
    Event<> OnClick;

    void OnTap(const Pointer&) override;

    static void Describe(Kind& kind);
};
