#pragma once

#include "engine/ui/LongList.h"
#include "ui/tree/TreeViewChild.h"

// A list of rows that open and close like folders, such as the rooms of a house:
//     <ScrollView anchor="fill" content="Tree"> <TreeView name="Tree" anchor="fill-top"/> </ScrollView>
class TreeView : public LongList {
public:
    using Node = TreeViewChild::Node;

    Event<> OnTreeViewHeightChanged;  // raised when the user opens or closes a node, and by OpenAll and CloseAll
    float OffsetPerLevel = 30;

    void AddChild(const Node& node) { m_root->AddChild(node); }
    const std::vector<Node>& Children() const { return m_root->Children(); }  // nodes of the top level
    void OpenAll() { SetAllClosed(false); }
    void CloseAll() { SetAllClosed(true); }
    void Clear() { m_root->DeleteChildren(); }
    void Reveal(Node node);            // scrolls to the node, or to the closed one that hides it
    const std::vector<Node>& Shown();  // the nodes that have a row, from top to bottom

    void OnCreate() override;
    void OnLateFrame() override;
    static void Describe(Kind& kind);

    // --- Called by nodes and rows
    void NodesChanged() { m_nodesChanged = true; }
    void Toggle(Node node);  // opens or closes a node whose arrow was tapped

private:
    void SetAllClosed(bool closed);
    void ListNodes();
    void Fill(Ref<Object> row, int index);

    Node m_root = std::make_shared<TreeViewChild>();
    std::vector<Node> m_shown;  // the nodes that have a row, from top to bottom
    bool m_nodesChanged = false;
};
