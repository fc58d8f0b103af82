#pragma once

#include "screens/photos/FotoGrid.h"

// The panel for photos on the project screen: tiles, a button that takes new photos, and one that opens all of them.
class FotoPanel : public Component {
public:
    void OnCreate() override;
    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};
