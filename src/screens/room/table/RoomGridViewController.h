#pragma once

#include "ui/screens/ViewController.h"
#include "ui/tree/TreeView.h"

class RoomListViewController;
class ScrollRectSynchronize;

// The table beside the room tree. Each node that is seen there has its row here, with the values of what it stands for,
// and both scroll together.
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
    Ref<ScrollRectSynchronize> m_scroll;
    std::vector<TreeView::Node> m_nodes;  // one for each row
};
