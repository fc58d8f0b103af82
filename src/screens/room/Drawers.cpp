#include "screens/room/Drawers.h"

#include "core/MainManager.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Button.h"

REGISTER_COMPONENT(PropertyDrawer)
REGISTER_COMPONENT(RoomlistDrawer)

namespace {

// Deactivates the content of a closed drawer, which would cost time in each frame and cast a shadow into view.
void ShowContent(const Object& drawer, bool shown) {
    for (const Ref<Object>& part : drawer.Children()) part->Active = shown;
}

}

// --- PropertyDrawer

void PropertyDrawer::OnCreate() {
    Screens = Find<ContainerController>("Content")->NavigationController;
    Screens->PushViewController<EmptyViewController>(false);  // the root, which stays when the drawer is empty
    m_drag = Get<HorizontalDragMulti>();
    m_drag->SetStops({0, Get<Rect>()->Width()});
    m_drag->SwitchToNextStop();
    m_drag->SetStops({0, Get<Rect>()->Width()});  // places the closed drawer without a slide
    m_drag->OnDragBegan.Add(this, [this](int, DragDirection) {
        m_lock = MainManager::LockRaycast.Hold();
        OnBegin.Raise();
    });
    m_drag->OnDragFinished.Add(this, [this](int, DragDirection, float) {
        m_lock.Release();
        m_isWanted = !IsClosed();
        m_drag->SlideToStop();
    });
    m_drag->OnArrived.Add(this, [this] {
        if (m_isWanted == IsClosed()) m_isWanted ? Open() : Close();
    });
}

void PropertyDrawer::Open() {
    m_isWanted = true;
    if (IsClosed()) OnBegin.Raise();
    m_drag->SwitchToPreviousStop();
}

void PropertyDrawer::Close() {
    m_isWanted = false;
    m_drag->SwitchToNextStop();
}

// Closes the drawer when the user has gone back from its last screen. Checked at the end of the frame, as code may
// replace one screen by another.
void PropertyDrawer::OnLateFrame() {
    ShowContent(Host(), m_isWanted || Width() > 0);
    if (m_isWanted && !Screens->BlockNavigation() &&
        dynamic_cast<EmptyViewController*>(Screens->CurrentViewController().Raw()))
        Close();
}

bool PropertyDrawer::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Escape) || (IsClosed() && !m_drag->BlockDrag)) return false;
    const Ref<ViewController> screen = Screens->CurrentViewController();
    if (!IsClosed() && Has(screen->VisibleItems, NavigationBarItemType::BackButton))
        screen->OnBackNavButtonClicked();
    else
        Close();
    return true;
}

float PropertyDrawer::Width() const {
    const Ref<Rect> panel = Get<Rect>();
    return panel->Width() - panel->At->x;
}

// --- RoomlistDrawer

void RoomlistDrawer::OnCreate() {
    m_drag = Get<HorizontalDragMulti>();
    m_panel = Find<Rect>("DraggablePanel");
    m_tree = Find<Rect>("RoomlistContainer");
    m_grid = Find<Rect>("GridViewContainer");
    TreeScreens = m_tree->Below<NavigationController>();
    GridScreens = m_grid->Below<NavigationController>();
    SetStops();
    m_drag->OnDragBegan.Add(this, [this](int, DragDirection) {
        m_lock = MainManager::LockRaycast.Hold();
        OnBegin.Raise();
    });
    m_drag->OnDragFinished.Add(this, [this](int, DragDirection, float) { Finish(); });
    Find<Button>("Puller/Reach")->OnClick.Add(this, [this] {
        CurrentStop() == Closed ? OpenRoomlistContainer() : CloseRoomlistContainer();
    });
}

void RoomlistDrawer::OnActivate() {
    if (CurrentStop() == Grid) m_lock = MainManager::LockRaycast.Hold();
}

// On a low screen the toolbar moves up to clear the button below, and there is no room for the help beside the drawer's
// handle.
void RoomlistDrawer::OnRectChange() {
    constexpr float LEAST = 585, HIGHEST = 90, FOR_HELP = 690;
    const float height = Get<Rect>()->Height();
    Find<Rect>("Controls")->At = {0, std::clamp(LEAST - height, 0.0f, HIGHEST)};
    Find("HelpPuller")->Active = height >= FOR_HELP;
    SetStops();
}

bool RoomlistDrawer::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Escape) || (CurrentStop() == Closed && !IsMoving()) || StartMode()) return false;
    CloseRoomlistContainer();
    return true;
}

void RoomlistDrawer::SetStops() {
    const float whole = Get<Rect>()->Width(), tree = m_tree->Width();
    m_grid->Size = {whole - tree, 0};
    m_drag->SetStops({0, tree, whole});
}

// The tree stops at its full width, while the panel moves on and uncovers the table.
float RoomlistDrawer::TreeWidth() const { return std::min(m_panel->At->x, m_tree->Width()); }

void RoomlistDrawer::OnLateFrame() {
    m_tree->At = {TreeWidth(), 0};
    ShowContent(m_tree->Host(), m_panel->At->x > 0);
    ShowContent(m_grid->Host(), m_panel->At->x > m_tree->Width());
}

void RoomlistDrawer::Finish() {
    if (CurrentStop() != Grid) m_lock.Release();  // the table keeps the lock, as it covers the house
    if (StartMode())
        SetStops();  // places the drawer without a slide, as the house has just been opened
    else
        m_drag->SlideToStop();
    OnStop.Raise();
}

void RoomlistDrawer::ShowStartMode() {
    m_drag->Enabled = false;
    if (CurrentStop() == Grid) return OnStop.Raise();  // the table is still open from the house before
    m_drag->BlockDrag = false;                         // a drawer that still slides can change its target
    while (CurrentStop() != Grid) OpenRoomlistContainer();
}

void RoomlistDrawer::CloseFullscreenGrid() {
    m_drag->Enabled = true;
    Start(Close());
}

Routine RoomlistDrawer::Close() {
    const Lock::Holder inputLock = Input::Paused.Hold();  // blocks input until the last stop is reached
    while (CurrentStop() != Closed) {
        CloseRoomlistContainer();
        co_await Until([this] { return !IsMoving(); });
    }
}
