#pragma once

#include "screens/room/tree/HouseNodes.h"
#include "ui/screens/ViewController.h"

class Heizkreis;
class ToggleDropdown;

// The room tree, in the left drawer of room capture: a tap chooses what a node stands for, and what is chosen elsewhere
// is marked here and comes into sight. It follows all changes of the house.
class RoomListViewController : public ViewController {
public:
    static constexpr const char* View = "RaumViews/RoomListView";
    using ListType = HouseNodes::ListType;

    Event<> OnTreeViewChanged;  // other rows are listed now

    void Initialize();
    void SetListType(ListType type);
    ListType CurrentListType() const { return m_listType; }
    Ref<TreeView> Tree() const { return m_tree; }

    void OnCustomNavButtonClicked(const std::string& data) override;
    void OnFrame() override;

private:
    void ShowItems();
    void ShowCloseSymbol(bool visible);
    void Update();
    void Clicked(TreeView::Node node);
    TreeView::Node NodeOf(const Record& record) const;
    void Select(Ref<Record> record);
    void Mark(Ref<Record> record, bool reveal);
    void PaintRoom();
    bool MayDelete(const Record& record) const;
    void AskAndDelete(const TreeViewChild& node);
    void Delete(Record& record);
    void DeleteHeizkreis(Heizkreis& circuit);
    void AddHeizkreis();
    void AddVerteiler();
    Heizkreis* FloorCircuitOf(const Record* record) const;

    ListType m_listType = ListType::Heizkreise;
    bool m_closeIconVisible = true, m_isOld = true;
    HouseNodes::Rooms m_changed;  // since it was last in line with the house
    Ref<TreeView> m_tree;
    Ref<ToggleDropdown> m_addStandard, m_addVerteiler;
    Ref<Record> m_selected;
    Ref<Raum> m_unpainted;  // chosen before the list was switched: nothing is chosen in the new one
    TreeView::Node m_chosen, m_selectedNode, m_paintedRoom;
    TreeView::Node m_toReveal;  // chosen elsewhere; while the tree is closed it waits
};
