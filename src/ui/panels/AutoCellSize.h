#pragma once

#include "engine/ui/Layout.h"

// Makes the cells of its GridLayout as wide as the columns allow, in whole canvas units.
class AutoCellSize : public Component {
public:
    float WidthToHeight = 1;

    void RefreshCellSize();  // call it after changing the number of columns

    void OnRectChange() override { RefreshCellSize(); }
    static void Describe(Kind& kind);
};
