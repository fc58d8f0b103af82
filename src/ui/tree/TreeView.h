#pragma once

#include "engine/ui/LongList.h"
#include "ui/tree/TreeViewChild.h"

// A tree of rows that open and close, such as the rooms of a house:
//     <ScrollView anchor="fill" content="Tree"> <TreeView name="Tree" anchor="fill-top"/> </ScrollView>
class TreeView : public LongList {
public:
    using Node = TreeViewChild::Node;

    Event<> OnTreeViewHeightChanged;  // the user has opened or closed a node, or all were
    float OffsetPerLevel = 30;

    void AddChild(const Node& node) { m_root->AddChild(node); }
    const std::vector<Node>& Children() const { return m_root->Children(); }  // of the top level
    void OpenAll() { SetAllClosed(false); }
    void CloseAll() { SetAllClosed(true); }
    void Clear() { m_root->DeleteChildren(); }
    void Reveal(Node node);            // scrolls to it, or to the closed one that hides it
    const std::vector<Node>& Shown();  // one for each row, down the tree

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

    // --- For nodes and rows
    void NodesChanged() { m_nodesChanged = true; }
    void Toggle(Node node);  // its arrow was tapped

private:
    void SetAllClosed(bool closed);
    void ListNodes();
    void Fill(Ref<Object> row, int index);

    Node m_root = std::make_shared<TreeViewChild>();
    std::vector<Node> m_shown;  // one for each row
    bool m_nodesChanged = false;
};
