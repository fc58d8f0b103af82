#pragma once

#include "engine/ui/Layout.h"

// Makes the cells of a grid as wide as its columns can be, in whole units.
class AutoCellSize : public Component {
public:
    float WidthToHeight = 1;

    void RefreshCellSize();  // after the number of columns was changed

    void OnRectChange() override { RefreshCellSize(); }
    static void Describe(Kind& kind);
};
