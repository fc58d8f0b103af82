#pragma once

#include "engine/base/Lock.h"
#include "ui/popups/PopUp.h"

// Shows the log of the current run, to find out on the user's device what went wrong.
class LogViewer : public Component {
public:
    void SetViewer();  // shows the log up to now, on 80% of the screen

    static void Describe(Kind& kind) { kind.Requires<Rect>(); }
};

// Opens the log after a swipe to the right over more than 80% of the status bar.
class StatusBarSwipe : public Component {
public:
    void ShowLogViewer();

    void OnCreate() override;
    void OnDragEnd(const Pointer& pointer) override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    void ScreenChanged();
    void ViewClosed();

    Ref<PopUp> m_activePopUp;
    Lock::Holder m_lockRotation;
};
