#pragma once

#include "engine/base/Lock.h"
#include "ui/panels/HorizontalDrag.h"
#include "ui/screens/ContainerController.h"

// The two drawers of room capture. A drawer slides to the stop at which it was let go, or to which it is sent. Touches
// don't reach the house meanwhile.

// The right one, with the properties of what is chosen.
class PropertyDrawer : public Component {
public:
    Ref<NavigationController> Screens;
    Event<> OnBegin;  // it will move

    bool IsClosed() const { return m_drag->CurrentStop() == 1; }
    void Open();
    void Close();
    float Width() const;  // of what is seen of it
    float WidthAtRest() const { return IsClosed() ? 0 : Get<Rect>()->Width(); }

    void OnCreate() override;
    void OnLateFrame() override;
    // The back key leads back on it, then closes it. Struck twice it does not leave the house too.
    bool OnStroke(const Stroke& stroke) override;
    static void Describe(Kind& kind) { kind.Brings<HorizontalDragMulti>(); }

private:
    Ref<HorizontalDragMulti> m_drag;
    Lock::Holder m_lock;
    bool m_isWanted = false;  // open; it may still be on its way to the other end
};

// The left one: closed, then the tree of the house, then the table beside it, over the whole screen.
class RoomlistDrawer : public Component {
public:
    enum Stop { Closed, Tree, Grid };

    Ref<NavigationController> TreeScreens, GridScreens;
    Event<> OnBegin;
    Event<> OnStop;  // it has been sent to another one

    Stop CurrentStop() const { return Stop(m_drag->CurrentStop()); }
    float TreeWidth() const;  // of what is seen of it
    float WidthAtRest() const { return CurrentStop() == Closed ? 0 : m_tree->Width(); }
    bool IsMoving() const { return m_drag->BlockDrag; }
    // One stop on or back.
    void OpenRoomlistContainer() { m_drag->SwitchToNextStop(true); }
    void CloseRoomlistContainer() { m_drag->SwitchToPreviousStop(true); }

    // A house without rooms begins with its table, which stays until the user draws the first one: with the last
    // function, which also closes the table at other times.
    bool StartMode() const { return !m_drag->Enabled; }
    void ShowStartMode();
    void CloseFullscreenGrid();

    void OnCreate() override;
    void OnActivate() override;
    void OnDeactivate() override { m_lock.Release(); }
    void OnLateFrame() override;
    void OnRectChange() override;
    bool OnStroke(const Stroke& stroke) override;  // the back key closes one stop
    static void Describe(Kind& kind) { kind.Brings<HorizontalDragMulti>(); }

private:
    void SetStops();
    void Finish();
    Routine Close();

    Ref<HorizontalDragMulti> m_drag;
    Ref<Rect> m_panel, m_tree, m_grid;
    Lock::Holder m_lock;
};
