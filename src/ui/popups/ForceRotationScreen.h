#pragma once

#include "engine/base/Lock.h"
#include "engine/ui/Rect.h"

// Covers the app while the window is too narrow for a screen that wants landscape format (Screen::AllowOrientations).
// Asks the user to turn a handheld, or to widen the window of a desktop. Shows and hides itself.
class ForceRotationScreen : public Component {
public:
    static bool IsNeeded();
    static inline Event<> OnUncovered;  // raised when the cover disappears

    void OnFrame() override;
    bool OnStroke(const Stroke&) override { return IsNeeded(); }  // keeps keys from changing what is covered
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    double m_since = 0;
    Lock::Holder m_lock;
    Ref<Object> m_editedField;  // the text field that had the focus before
};
