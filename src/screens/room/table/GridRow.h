#pragma once

#include "engine/ui/Layout.h"
#include "screens/room/tree/HouseNodes.h"

// A row of the table. It stands beside one node of the tree after the other, as they come into view.
class GridRow : public Component {
public:
    virtual void Show(const TreeViewChild& node) = 0;
    Ref<Record> Subject;  // none by the titles

    static void Describe(Kind& kind) { kind.Brings<HorizontalLayout>(); }
};
