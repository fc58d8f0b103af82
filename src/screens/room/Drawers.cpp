#include "screens/room/Drawers.h"

#include "core/MainManager.h"

REGISTER_COMPONENT(PropertyDrawer)
REGISTER_COMPONENT(RoomlistDrawer)

// --- Properties

void PropertyDrawer::OnCreate() {
    Screens = Find<ContainerController>("Content")->NavigationController;
    Screens->PushViewController<EmptyViewController>(false);  // below all others
    m_drag = Get<HorizontalDragMulti>();
    m_drag->SetStops({0, Get<Rect>()->Width()});
    m_drag->SwitchToNextStop();
    m_drag->SetStops({0, Get<Rect>()->Width()});  // puts it there
    m_drag->OnDragBegan.Add(this, [this](int, DragDirection) {
        m_lock = MainManager::LockRaycast.Hold();
        OnBegin.Raise();
    });
    m_drag->OnDragFinished.Add(this, [this](int, DragDirection, float) {
        m_lock.Release();
        m_drag->SlideToStop();
    });
}

void PropertyDrawer::OnLateFrame() { Find("Shadow")->Active = Width() > 0; }

float PropertyDrawer::Width() const {
    const Ref<Rect> panel = Get<Rect>();
    return panel->Width() - panel->At->x;
}

// --- Tree and table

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
}

void RoomlistDrawer::SetStops() {
    const float whole = Get<Rect>()->Width(), tree = m_tree->Width();
    m_grid->Size = {whole - tree, 0};
    m_drag->SetStops({0, tree, whole});
}

// The tree stays where it is while the table comes out from below it.
void RoomlistDrawer::OnLateFrame() {
    m_tree->At = {std::min(m_panel->At->x, m_tree->Width()), 0};
    m_tree->Find("Shadow")->Active = m_tree->At->x > 0;
}

void RoomlistDrawer::Finish() {
    if (CurrentStop() != Grid) m_lock.Release();  // which covers the house
    m_drag->SlideToStop();
    OnStop.Raise();
}
