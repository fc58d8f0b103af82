#pragma once

#include "engine/ui/Rect.h"

// Toggles for what the 3D view of the house shows.
class FilterPanel : public Component {
public:
    void OnCreate() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void UpdateFromEditor();
};
