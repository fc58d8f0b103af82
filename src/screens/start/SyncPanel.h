#pragma once

#include "engine/ui/Rect.h"

// The header above the project list, seen when this is pulled down: pulled far enough and let go, it starts the upload.
// It stands on the scrolled content and rests with its top at the upper edge of the canvas.
class SyncPanel : public Component {
public:
    Event<> OnStartSync;

    void SetLastSyncText();

    void OnCreate() override;
    void OnActivate() override { SetLastSyncText(); }
    void OnFrame() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    float Pulled() const;
    void SetReady(bool ready);

    bool m_ready = false;  // letting go starts it
};
