#include "screens/room/RaumController.h"

#include "core/MainManager.h"
#include "data/DataManager.h"
#include "data/Projekt.h"
#include "editor/Storeys.h"
#include "engine/ui/Text.h"
#include "model/Element.h"
#include "screens/room/PropertyScreens.h"
#include "view/PlanView.h"

REGISTER_COMPONENT(RaumController)

namespace {

// What the editor asks of this screen.
struct ForEditor : CaptureScreen {
    void Select(Record& record) override { RaumController::Instance()->Select(record); }
    void ClosePropertyContainer() override { RaumController::Instance()->Properties->Close(); }
};

}

void RaumController::OnCreate() {
    GenericSingleton::OnCreate();
    Properties = Below<PropertyDrawer>();
    Roomlist = Below<RoomlistDrawer>();
    m_editor = RoomManager::Instance();
    m_editor->OnChange.Add(this, &RaumController::ShowState);
    RoomManager::Screen = std::make_unique<ForEditor>();
}

void RaumController::OnDestroy() {
    RoomManager::Screen = std::make_unique<CaptureScreen>();
    DataManager::Current_Haus = nullptr;
}

// --- Opening a project

Routine RaumController::ShowView(std::shared_ptr<Projekt> project) {
    if (m_project.lock() != project) {
        co_await NextFrame{};  // the loading screen is seen before
        OpenHouse(*project);
        m_project = project;
    }
    Find<Text>("Projectname")->Text = *project->Bezeichnung;
    ShowState();
}

void RaumController::OpenHouse(const Projekt& project) {
    const Lock::Holder silence = MainManager::InitPhase.Hold();
    m_project.reset();
    DataManager::Current_Haus = nullptr;
    DataManager::Current_Haus = Haus::Open(project);
    m_editor->ResetVars();
    SetEtage(*m_editor, 1, true);
    const Geschoss& storey = m_editor->CurrentStorey();
    if (storey.GrundrissErfasst && !storey.Raeume.empty()) m_editor->Choose(&storey.Raeume.front());
}

// --- What is chosen

void RaumController::Select(Record& record) {
    Choose(record);
    if (m_editor->Mode != SceneMode::RaumGrundriss) Properties->Open();
    PropertyScreens::Show(*Properties->Screens, record);
    OnSelect.Raise(record);
}

void RaumController::Choose(Record& record) {
    const auto element = dynamic_cast<Element*>(&record);
    const auto wall = element ? element->ErsteWand() : dynamic_cast<Wand*>(&record);
    const auto neighbour = element ? element->ZweiteWand() : nullptr;
    Raum* room = wall ? wall->ParentRaum.Raw() : dynamic_cast<Raum*>(&record);
    if (!room) return;
    if (neighbour && *m_editor->Room == neighbour->ParentRaum.Raw()) room = neighbour->ParentRaum.Raw();
    SetEtage(*m_editor, room->ParentGeschoss->SortNum);
    m_editor->Room = room;
    m_editor->Element = wall ? Ref<Record>(record) : nullptr;
}

// --- Following the editor

void RaumController::ShowState() {
    PlanView::Instance()->Show(
        {.House = DataManager::Current_Haus.get(),
         .Storey = m_editor->Storey,
         .Symbols = m_editor->Mode == SceneMode::Raum2D,
         .Element = m_editor->Element,
         .Look = [this](const Raum& room) { return *m_editor->Room == &room ? RoomLook::Chosen : RoomLook::Plain; }});
}
