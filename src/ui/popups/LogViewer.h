#pragma once

#include "engine/base/Lock.h"
#include "ui/popups/PopUp.h"

// Shows the log of this run as it is now, for whoever has to find out on the device what went wrong.
class LogViewer : public Component {
public:
    void SetViewer();  // as large as the screen allows

    static void Describe(Kind& kind) { kind.Brings<Rect>(); }
};

// A swipe over nearly all of the status bar, to the right, opens the log.
class StatusBarSwipe : public Component {
public:
    void ShowLogViewer();

    void OnCreate() override;
    void OnDragEnd(const Pointer& pointer) override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    void ScreenChanged();
    void ViewClosed();

    Ref<PopUp> m_activePopUp;
    Lock::Holder m_lockRotation;
};
