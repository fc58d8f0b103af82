#include "screens/room/tree/RoomListViewController.h"

#include "base/ShownName.h"
#include "data/DataManager.h"
#include "editor/Deletion.h"
#include "editor/Storeys.h"
#include "engine/draw/Draw.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "model/RaumFenster.h"
#include "model/Tuer.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Heizung.h"
#include "screens/room/RaumController.h"
#include "screens/room/table/GridRow.h"
#include "ui/controls/ToggleDropdown.h"
#include "ui/popups/PopUpManager.h"
#include "ui/tree/TreeViewRow.h"

REGISTER_COMPONENT(RoomListViewController)

namespace {

constexpr PaletteColour SELECTED = Palette<"selected">, PLAIN = Palette<"sheet">;

// The questions before a record is deleted. `Name` is the column with the record's name, or null.
const struct {
    BrimovaElementType What;
    I18n_String Called;
    const char *Verb, *Name;
    I18n_String Title;
} QUESTIONS[] = {
    {BrimovaElementType::Heizkreis,
     {"den Heizkreis", "the heating circuit"},
     "entfernen",
     "Bezeichnung",
     {"Heizkreis entfernen", "Delete heating circuit"}},
    {BrimovaElementType::Pumpe, {"die Pumpe", "the pump"}, "entfernen", "Name", {"Pumpe entfernen", "Delete pump"}},
    {BrimovaElementType::Verteiler,
     {"den Verteiler", "the manifold"},
     "entfernen",
     "Bezeichnung",
     {"Verteiler entfernen", "Delete manifold"}},
    {BrimovaElementType::Raum, {"den Raum", "the room"}, "löschen", "Name", {"Raum löschen", "Delete room"}},
    {BrimovaElementType::Tuer, {"die Tür", "the door"}, "löschen", nullptr, {"Tür löschen", "Delete door"}},
    {BrimovaElementType::Fenster,
     {"das Fenster", "the window"},
     "löschen",
     nullptr,
     {"Fenster löschen", "Delete window"}},
    {BrimovaElementType::Heizflaeche,
     {"die Heizfläche", "the heat emitter"},
     "löschen",
     "Bezeichnung",
     {"Heizfläche löschen", "Delete heat emitter"}},
};

}

void RoomListViewController::Initialize() {
    ViewIsFixed = ViewIsFullscreen = true;
    VisibleItems = NavigationBarItemType::Custom;
    m_tree = Find<TreeView>("TreeViewPanel");
    m_tree->OnTreeViewHeightChanged.Add(this, [this] { OnTreeViewChanged.Raise(); });
    m_addStandard = Find<ToggleDropdown>("LayerStandard");
    m_addVerteiler = Find<ToggleDropdown>("LayerVerteiler");
    for (const auto& menu : {m_addStandard, m_addVerteiler})
        menu->ToggleButtons().front()->OnChange.Add(this, [this](bool) { AddHeizkreis(); });
    m_addVerteiler->ToggleButtons().back()->OnChange.Add(this, [this](bool) { AddVerteiler(); });
    Find<Button>("DeleteButton/Button Layer")->OnClick.Add(this, [this] {
        if (m_selectedNode) AskAndDelete(*m_selectedNode);
    });

    const Ref<RaumController> screen = RaumController::Instance();
    screen->OnSelect.Add(this, &RoomListViewController::Select);
    screen->OnOpened.Add(this, [this] {
        SetListType(RaumController::Instance()->Roomlist->StartMode() ? ListType::Heizkreise : m_listType);
        m_unpainted = nullptr;
    });
    screen->Roomlist->OnStop.Add(this, [this] {  // the open table has a close button of its own
        ShowCloseSymbol(RaumController::Instance()->Roomlist->CurrentStop() != RoomlistDrawer::Grid);
    });
    Transaction::OnCommit.Add(this, [this](const Changes& changes) {
        m_isOld = true;
        for (const Raum* room : changes.AffectedRecords<Raum>()) m_changed.insert(room);
    });
    RoomManager::Instance()->OnChange.Add(this, [this] { m_isOld = true; });
    ShowItems();
}

// --- Navigation bar

void RoomListViewController::ShowItems() {
    const bool circuits = m_listType == ListType::Heizkreise;
    CustomItems = {{ItemPosition::Left, "CollapseButton", "liste", {28, 28}, "Collapse"},
                   {ItemPosition::Left, "ListModeButton", circuits ? "heizkreis" : "etagen", {28, 28}, "ListMode"}};
    if (m_closeIconVisible)
        CustomItems.push_back({ItemPosition::Right, "CloseButton", "ic_clear_white_48px", {20, 20}, "Close"});
    if (ParentNavigationController) ParentNavigationController->RefreshNavigationItems();
}

void RoomListViewController::ShowCloseSymbol(bool visible) {
    if (std::exchange(m_closeIconVisible, visible) != visible) ShowItems();
}

void RoomListViewController::SetListType(ListType type) {
    m_listType = type;
    ShowItems();
    Find("AddButton")->Active = type == ListType::Heizkreise;
    m_tree->Clear();
    m_tree->Above<ScrollView>()->SetPosition({0, 1});
    m_selected = nullptr;
    m_chosen = m_selectedNode = m_paintedRoom = m_toReveal = nullptr;
    m_unpainted = RoomManager::Instance()->Room;
    m_isOld = true;
}

void RoomListViewController::OnCustomNavButtonClicked(const std::string& data) {
    if (data == "Collapse") {
        if (m_tree->Children().empty() || m_tree->Children().front()->IsClosed())
            m_tree->OpenAll();
        else
            m_tree->CloseAll();
    } else if (data == "ListMode") {
        const bool circuits = m_listType == ListType::Heizkreise;
        SetListType(circuits ? ListType::Etagen : ListType::Heizkreise);
        if (!circuits) RoomManager::Instance()->WholeHouse = true;
    } else if (data == "Close") {
        RaumController::Instance()->Roomlist->CloseRoomlistContainer();
    }
}

// --- Following the house

void RoomListViewController::OnFrame() {
    if (Draw::Freeze::Any()) return;  // the selection is empty while the project's picture is taken
    if (m_isOld && DataManager::Current_Haus) Update();
    if (const TreeView::Node node = std::exchange(m_toReveal, nullptr)) m_tree->Reveal(node);
}

void RoomListViewController::Update() {
    m_isOld = false;
    const Ref<RoomManager> editor = RoomManager::Instance();
    const bool isInRoom = dynamic_cast<const Element*>(m_selected.Raw()) || dynamic_cast<const Wand*>(m_selected.Raw());
    const bool hasGone = m_selectedNode && !m_selected;
    // Follows the plan if the selected record was deleted, or is not selected on the plan any more.
    if (hasGone || (isInRoom && *editor->Element != m_selected)) m_selected = editor->Room->Raw();
    const bool wasListed = m_selectedNode && m_selectedNode->Parent();
    HouseNodes::Update(*m_tree, *DataManager::Current_Haus, m_listType, std::exchange(m_changed, {}),
                       [this](TreeView::Node node) { Clicked(node); });
    const bool hasMoved = wasListed && !m_selectedNode->Parent();  // to another circuit, whose node may be closed
    Mark(m_selected, hasMoved);
    PaintRoom();
    OnTreeViewChanged.Raise();
}

// Colours the node of the selected room, and all nodes below. Does not scroll while the table is open: a value entered
// there can select another storey, and the user's row must stay in view.
void RoomListViewController::PaintRoom() {
    const Ref<Raum> room = RoomManager::Instance()->Room;
    if (room != m_unpainted) m_unpainted = nullptr;
    const TreeView::Node node = room && !m_unpainted ? NodeOf(*room) : nullptr;
    const TreeView::Node before = std::exchange(m_paintedRoom, node);
    if (before && before != node) before->SetColor(PLAIN, true);
    if (node) node->SetColor(SELECTED, true);
    const bool inTable = RaumController::Instance()->Roomlist->CurrentStop() == RoomlistDrawer::Grid;
    if (before != node && !m_toReveal && !inTable) m_toReveal = node;
}

// --- Selection

void RoomListViewController::Select(Ref<Record> record) {
    if (m_isOld) Update();
    m_selected = record;
    m_unpainted = nullptr;
    m_toReveal = nullptr;
    for (const auto& menu : {m_addStandard, m_addVerteiler}) menu->ForceClose(false);
    Mark(record, true);
    m_chosen = m_selectedNode;
    PaintRoom();
}

void RoomListViewController::Mark(Ref<Record> record, bool reveal) {
    if (m_selectedNode) m_selectedNode->Selected = false;
    m_selectedNode = record ? NodeOf(*record) : nullptr;
    const bool floor = FloorCircuitOf(record.Raw());
    m_addVerteiler->Host().Active = floor;
    m_addStandard->Host().Active = !floor;
    Find("DeleteButton")->Active = m_selectedNode && MayDelete(*record);
    if (!m_selectedNode) return;
    m_selectedNode->Selected = true;
    if (!reveal) return;
    m_toReveal = m_selectedNode;
    if (dynamic_cast<Raum*>(record.Raw())) return;  // a storey that the user has closed stays closed
    for (TreeView::Node above = m_selectedNode->Parent(); above; above = above->Parent())
        if (above->IsClosed()) above->Open(false);
    OnTreeViewChanged.Raise();
}

// A room with two circuits has two nodes. Returns the one below the circuit in which the user last selected something.
TreeView::Node RoomListViewController::NodeOf(const Record& record) const {
    for (TreeView::Node node : {m_chosen, m_paintedRoom})
        for (; node && node->Parent(); node = node->Parent())
            if (node->ObjectID == record.UUID && !node->IsTitle) return node;
    return HouseNodes::Find(*m_tree, record, RoomManager::Instance()->Room->Raw());
}

// The room below which a node is listed. Elements between two rooms have a node in each, and are selected and named in
// the room of the tapped node.
static Ref<Raum> RoomAbove(const TreeViewChild& node) {
    for (TreeView::Node above = node.Parent(); above; above = above->Parent())
        if (const Ref<Raum> room = Record::Find<Raum>(above->ObjectID)) return room;
    return nullptr;
}

void RoomListViewController::Clicked(TreeView::Node node) {
    Ref<Record> record = HouseNodes::RecordOf(*node);
    if (!record) return;
    m_chosen = node;
    const Ref<RoomManager> editor = RoomManager::Instance();
    if (dynamic_cast<Haus*>(record.Raw())) editor->WholeHouse = true;
    if (const auto storey = dynamic_cast<Geschoss*>(record.Raw())) {
        if (editor->Mode == SceneMode::Raum3D) editor->WholeHouse = false;
        if (storey->Raeume.empty()) return;
        record = storey->Raeume.front();
    }
    if (const Ref<Raum> room = RoomAbove(*node)) editor->Choose(room.Raw());
    RaumController::Instance()->Properties->Open();
    RaumController::Instance()->Select(*record);
    // With any other tool, the next quick tap on the plan would change what has just moved there.
    if (editor->Tool == KonstruktionsModi::Kamera) RaumController::Instance()->RevealEdited();
    m_toReveal = nullptr;  // the tapped node is in view
}

// --- Adding and deleting

Heizkreis* RoomListViewController::FloorCircuitOf(const Record* record) const {
    const auto* manifold = dynamic_cast<const Verteiler*>(record);
    auto* circuit =
        manifold ? manifold->Heizkreis.Raw() : const_cast<Heizkreis*>(dynamic_cast<const Heizkreis*>(record));
    return circuit && circuit->Fussbodenheizkreis ? circuit : nullptr;
}

// Creates a record and selects it, so that the tree scrolls to its node, which may be far below.
static void AddAndChoose(const char* name, const std::function<Record&()>& make) {
    Record* made = nullptr;
    if (RoomManager::Instance()->Do(name, Undoable::Yes, [&] { made = &make(); }))
        RaumController::Instance()->Select(*made);
}

void RoomListViewController::AddHeizkreis() {
    AddAndChoose("AddHeizkreis", []() -> Record& { return *Heizkreis::Create(*DataManager::Current_Haus); });
}

void RoomListViewController::AddVerteiler() {
    if (Heizkreis* circuit = FloorCircuitOf(m_selected.Raw()))
        AddAndChoose("AddVerteiler", [&]() -> Record& { return circuit->CreateVerteiler(); });
}

bool RoomListViewController::MayDelete(const Record& record) const {
    if (const auto* circuit = dynamic_cast<const Heizkreis*>(&record))
        return circuit->ParentHaus->Heizkreise.size() > 1;
    if (const auto* manifold = dynamic_cast<const Verteiler*>(&record))
        return manifold->Heizungen.empty() && manifold->Heizkreis->Verteiler.size() > 1;
    if (const auto* room = dynamic_cast<const Raum*>(&record)) return !room->Aufstellraum;
    return dynamic_cast<const Heizkreispumpe*>(&record) || dynamic_cast<const Element*>(&record);
}

void RoomListViewController::AskAndDelete(const TreeViewChild& node) {
    const Ref<Record> record = HouseNodes::RecordOf(node);
    if (!record || !MayDelete(*record)) return;
    const auto& [what, called, verb, named, title] =
        *std::ranges::find(QUESTIONS, HouseNodes::KindOf(node), [](const auto& question) { return question.What; });
    const auto quoted = [](const std::string& given) { return " \"" + ShownName(given).Text() + "\""; };
    std::string name = named ? quoted(record->FindValue(named).Text()) : "";
    if (const Ref<Raum> room = RoomAbove(node)) name += " in" + quoted(room->Name);  // many rooms have a "Heizkörper 1"
    const auto yes = [this, record] {
        if (record) Delete(*record);
    };
    Ask(*this,
        {"Wollen Sie " + called.de + name + " wirklich " + verb + "?",
         "Do you really want to delete " + called.en + name + "?"},
        title, yes, PopUpStyle::Delete);
}

void RoomListViewController::Delete(Record& record) {
    const Ref<RoomManager> editor = RoomManager::Instance();
    if (auto* circuit = dynamic_cast<Heizkreis*>(&record)) return DeleteHeizkreis(*circuit);
    // Shows the storey of the record first, as each storey has undo steps of its own.
    auto* element = dynamic_cast<Element*>(&record);
    auto* room = element ? element->ErsteWand()->ParentRaum.Raw() : dynamic_cast<Raum*>(&record);
    if (room) SetEtage(*editor, room->ParentGeschoss->SortNum);
    if (room && !element) {
        if (MayLoeschen(*editor, 1)) LoescheMarkierte(*editor, {room});
        return;
    }
    if (element)
        LoescheElement(*editor, *element);
    else
        editor->Do("Delete", Undoable::Yes, [&] { record.Delete(); });
    RaumController::Instance()->Properties->Close();
}

void RoomListViewController::DeleteHeizkreis(Heizkreis& circuit) {
    const auto remove = [circuit = Ref<Heizkreis>(circuit)](bool withHeaters) {
        if (!circuit) return;
        RoomManager::Instance()->Do("DeleteHeizkreis", Undoable::Yes, [&] { circuit->Delete(withHeaters); });
        RaumController::Instance()->Properties->Close();
    };
    const bool onlyOne = std::ranges::none_of(circuit.ParentHaus->Heizkreise, [&](const Heizkreis& other) {
        return &other != &circuit && other.Fussbodenheizkreis == circuit.Fussbodenheizkreis;
    });
    if (circuit.Heizungen.empty() || !onlyOne) return remove(false);
    Ask(
        *this,
        {"Die Heizflächen dieses Heizkreises können keinem anderen Heizkreis zugeordnet werden. Wenn Sie diesen "
         "Heizkreis entfernen, werden die zugehörigen Heizflächen auch entfernt. Möchten Sie fortfahren?",
         "The heat emitters of this circuit cannot be assigned to another one. If you delete the circuit, they will be "
         "deleted too. Continue?"},
        {"Heizkreis entfernen", "Delete heating circuit"}, [remove] { remove(true); }, PopUpStyle::Delete);
}
