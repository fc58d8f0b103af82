#pragma once

#include "ui/tree/TreeViewChild.h"

// A tree of rows that open and close, such as the rooms of a house. It is as high as its rows with fit="height".
class TreeView : public Component {
public:
    Event<> OnTreeViewHeightChanged;  // the user has opened or closed a node, or all were
    float OffsetPerLevel = 30;

    void AddChild(Ref<TreeViewChild> node);
    std::vector<Ref<TreeViewChild>> Children() const;  // of the top level
    void OpenAll();
    void CloseAll();
    void Clear();

    static void Describe(Kind& kind);
};
