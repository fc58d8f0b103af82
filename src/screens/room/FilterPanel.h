#pragma once

#include "engine/ui/Rect.h"

// Switches off what the user does not want to see of the house in 3D.
class FilterPanel : public Component {
public:
    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void Follow();
};
