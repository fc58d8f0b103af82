#pragma once

#include "engine/ui/Toggle.h"

// A box with a tick. It fades while it cannot be changed.
class CheckBox : public Toggle {
public:
    static void Describe(Kind& kind);

protected:
    void StateChanged() override;
};
