#pragma once

#include "engine/ui/Toggle.h"

// A toggle drawn as a box with a tick, half transparent while it is not interactable.
class CheckBox : public Toggle {
public:
    static void Describe(Kind& kind);

protected:
    void StateChanged() override;
};
