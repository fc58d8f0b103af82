#pragma once

#include "ui/screens/ViewController.h"
#include "ui/tree/TreeView.h"

class RoomListViewController;

// The table beside the room tree. Each visible node of the tree has a row in the table, with the values of its record.
// Table and tree scroll together.
class RoomGridViewController : public ViewController {
public:
    static constexpr const char* View = "RaumViews/RoomGridView";

    void Initialize(const Ref<RoomListViewController>& tree);
    void OnCustomNavButtonClicked(const std::string& data) override;
    void OnActivate() override;
    void OnFrame() override;
    void OnRectChange() override;

private:
    void ListRows();
    void Fill(Ref<Object> row, int index);
    void ActivateStartMode(bool active);

    Ref<TreeView> m_tree;
    Ref<LongList> m_list;
    std::vector<TreeView::Node> m_nodes;  // the node of each row
};
