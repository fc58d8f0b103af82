#pragma once

#include "engine/base/Lock.h"
#include "ui/panels/HorizontalDrag.h"
#include "ui/screens/ContainerController.h"

// The two drawers of room capture. A drawer rests at one of several stops, to which it slides after a drag or a call.
// While a drawer moves, touches do not reach the house.

// The right drawer, with the property screen of the selected record.
class PropertyDrawer : public Component {
public:
    Ref<NavigationController> Screens;
    Event<> OnBegin;  // the drawer begins to open, or the user begins to drag it

    bool IsClosed() const { return m_drag->CurrentStop() == 1; }
    void Open();
    void Close();
    float Width() const;  // width of the visible part
    float WidthAtRest() const { return m_isWanted ? Get<Rect>()->Width() : 0; }

    void OnCreate() override;
    void OnLateFrame() override;
    // The back key leads to the previous screen in the drawer, then closes the drawer. A second stroke while the drawer
    // closes is consumed, so that the user does not leave the house by accident.
    bool OnStroke(const Stroke& stroke) override;
    static void Describe(Kind& kind) { kind.Requires<HorizontalDragMulti>(); }

private:
    Ref<HorizontalDragMulti> m_drag;
    Lock::Holder m_lock;
    bool m_isWanted = false;  // the drawer shall be open, though it may still slide closed
};

// The left drawer. Its stops: closed; the room tree; the tree with the table beside it, over the whole screen.
class RoomlistDrawer : public Component {
public:
    enum Stop { Closed, Tree, Grid };

    Ref<NavigationController> TreeScreens, GridScreens;
    Event<> OnBegin;
    Event<> OnStop;  // CurrentStop is set; the drawer may still slide there

    Stop CurrentStop() const { return Stop(m_drag->CurrentStop()); }
    float TreeWidth() const;  // width of the visible part
    float WidthAtRest() const { return CurrentStop() == Closed ? 0 : m_tree->Width(); }
    bool IsMoving() const { return m_drag->BlockDrag; }
    // Slides one stop further open or closed.
    void OpenRoomlistContainer() { m_drag->SwitchToNextStop(true); }
    void CloseRoomlistContainer() { m_drag->SwitchToPreviousStop(true); }

    // Start mode: a house without rooms begins with the open table, which cannot be dragged away. CloseFullscreenGrid
    // ends the mode, and closes the drawer.
    bool StartMode() const { return !m_drag->Enabled; }
    void ShowStartMode();
    void CloseFullscreenGrid();

    void OnCreate() override;
    void OnActivate() override;
    void OnDeactivate() override { m_lock.Release(); }
    void OnLateFrame() override;
    void OnRectChange() override;
    bool OnStroke(const Stroke& stroke) override;  // the back key closes the drawer by one stop
    static void Describe(Kind& kind) { kind.Requires<HorizontalDragMulti>(); }

private:
    void SetStops();
    void Finish();
    Routine Close();

    Ref<HorizontalDragMulti> m_drag;
    Ref<Rect> m_panel, m_tree, m_grid;
    Lock::Holder m_lock;
};
