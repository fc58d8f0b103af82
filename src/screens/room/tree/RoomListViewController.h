#pragma once

#include "screens/room/tree/HouseNodes.h"
#include "ui/screens/ViewController.h"

class Heizkreis;
class ToggleDropdown;

// The room tree in the left drawer of room capture. A tap on a node selects its record. A record that is selected
// elsewhere is highlighted, and scrolled into view. The tree follows all changes of the house.
class RoomListViewController : public ViewController {
public:
    static constexpr const char* View = "RaumViews/RoomListView";
    using ListType = HouseNodes::ListType;

    Event<> OnTreeViewChanged;  // the visible rows have changed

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
    HouseNodes::Rooms m_changed;  // the rooms that have changed since the last Update
    Ref<TreeView> m_tree;
    Ref<ToggleDropdown> m_addStandard, m_addVerteiler;
    Ref<Record> m_selected;
    Ref<Raum> m_unpainted;  // room that was selected when the type of list changed; not highlighted in the new list
    // The node selected last, the highlighted one, and that of the highlighted room.
    TreeView::Node m_chosen, m_selectedNode, m_paintedRoom;
    TreeView::Node m_toReveal;  // scrolled into view as soon as the tree is open
};
