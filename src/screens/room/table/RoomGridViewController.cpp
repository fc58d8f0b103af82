#include "screens/room/table/RoomGridViewController.h"

#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"
#include "screens/room/RaumController.h"
#include "screens/room/table/GridRow.h"
#include "screens/room/tree/RoomListViewController.h"

REGISTER_COMPONENT(RoomGridViewController)

namespace {

// The templates of the rows. Column headers are in the template of the storey or group above, with the same `flex` as
// the cells below. Rows with Caption... cells need none.
constexpr struct {
    BrimovaElementType Of;
    bool IsTitle;
    const char* Template;
} ROWS[] = {
    {BrimovaElementType::Gebaeude, false, "GridBuilding"},
    {BrimovaElementType::Waermeerzeuger, false, "GridHeatGenerator"},
    {BrimovaElementType::Heizkreis, false, "GridHeaterCircuit"},
    {BrimovaElementType::Pumpe, true, "GridNoPump"},
    {BrimovaElementType::Pumpe, false, "GridPump"},
    {BrimovaElementType::Verteiler, true, "GridDistributorTitle"},
    {BrimovaElementType::Verteiler, false, "GridDistributor"},
    {BrimovaElementType::Etage, false, "GridFloor"},
    {BrimovaElementType::Raum, false, "GridRoom"},
    {BrimovaElementType::Wand, true, "GridWallTitle"},
    {BrimovaElementType::Wand, false, "GridWall"},
    {BrimovaElementType::Heizflaeche, true, "GridHeatingTitle"},
    {BrimovaElementType::Heizflaeche, false, "GridHeating"},
    {BrimovaElementType::Tuer, true, "GridOpeningTitle"},
    {BrimovaElementType::Tuer, false, "GridOpening"},
    {BrimovaElementType::Fenster, true, "GridOpeningTitle"},
    {BrimovaElementType::Fenster, false, "GridOpening"},
};

int LookOf(const TreeViewChild& node) {
    const auto row = std::ranges::find_if(
        ROWS, [&](const auto& row) { return row.Of == HouseNodes::KindOf(node) && row.IsTitle == node.IsTitle; });
    return int(row - ROWS);
}

}

void RoomGridViewController::Initialize(const Ref<RoomListViewController>& tree) {
    ViewIsFixed = ViewIsFullscreen = true;
    Title = {"Bauteile", "Elements"};
    BackgroundColor = Palette<"quiet">;
    m_tree = tree->Tree();
    m_list = Find<LongList>("Content");
    for (const auto& row : ROWS)
        m_list->Rows.push_back(Load<Template>(std::string("Prefabs/GUI/Views/RaumViews/Elements/") + row.Template));
    m_list->OnFill.Add(this, &RoomGridViewController::Fill);

    const Ref<ScrollView> scroll = m_list->Above<ScrollView>(), scrollOfTree = m_tree->Above<ScrollView>();
    scroll->Twin = scrollOfTree;
    scrollOfTree->Twin = scroll;
    tree->OnTreeViewChanged.Add(this, [this] {
        if (Running()) ListRows();
    });

    const Ref<RoomlistDrawer> drawer = RaumController::Instance()->Roomlist;
    drawer->OnStop.Add(this, [this, drawer] { ActivateStartMode(drawer->StartMode()); });
    Find<Button>("StartButton/Button Layer")->OnClick.Add(this, [drawer] { drawer->CloseFullscreenGrid(); });
    ActivateStartMode(false);
}

void RoomGridViewController::ActivateStartMode(bool active) {
    Find("StartButton")->Active = active;
    VisibleItems = active ? Items::Title : Items::Title | Items::Custom;
    CustomItems = {{ItemPosition::Right, "CloseButton", "ic_clear_white_48px", {20, 20}, "Close"}};
    ParentNavigationController->RefreshNavigationItems();
}

void RoomGridViewController::OnCustomNavButtonClicked(const std::string&) {
    RaumController::Instance()->Roomlist->CloseRoomlistContainer();
}

// On small screens the rows are wider than the table, and scroll sideways.
void RoomGridViewController::OnRectChange() {
    const Ref<Rect> rows = Find<Rect>("Rows");
    rows->Size = {std::max(0.0f, rows->PreferredWidth() - Get<Rect>()->Width()), 0};
}

void RoomGridViewController::OnActivate() {
    if (m_tree) ListRows();
}

// Closes the property drawer while the user enters values in the table, as the drawer covers columns.
void RoomGridViewController::OnFrame() {
    const Object& rows = m_list->Host();
    const Ref<PropertyDrawer> form = RaumController::Instance()->Properties;
    if (Ui::IsInUse(rows) && Ui::PressedOn(rows).empty() && !form->IsClosed()) form->Close();
}

// Identifies rows by their record: if a record moves to another heating circuit, its row moves along, with the entry in
// progress.
void RoomGridViewController::ListRows() {
    m_nodes = m_tree->Shown();
    std::vector<LongList::Item> items;
    std::unordered_set<const void*> listed;
    for (const TreeView::Node& node : m_nodes) {
        const Ref<Record> record = HouseNodes::RecordOf(*node);
        const bool isFirst = record && listed.insert(record.Raw()).second;  // a room can have two circuits
        const void* const shown = isFirst ? static_cast<const void*>(record.Raw()) : node.get();
        items.push_back({shown, LookOf(*node)});
    }
    m_list->Show(std::move(items));
}

void RoomGridViewController::Fill(Ref<Object> row, int index) { row->Get<GridRow>()->Show(*m_nodes[index]); }
