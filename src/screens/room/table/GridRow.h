#pragma once

#include "engine/ui/Layout.h"
#include "screens/room/tree/HouseNodes.h"

// Base of the rows of the table beside the room tree. One row shows different nodes of the tree in turn, as they scroll
// into view.
class GridRow : public Component {
public:
    virtual void Show(const TreeViewChild& node) = 0;
    static void Describe(Kind& kind) { kind.Requires<HorizontalLayout>(); }
};
