#pragma once

#include "engine/ui/Rect.h"

// The header above the project list, which appears when the user pulls the list down. If the list is pulled far enough
// and released, the upload starts. The panel scrolls with the list; at rest its top is at the upper edge of the canvas,
// behind the navigation bar.
class SyncPanel : public Component {
public:
    Event<> OnStartSync;

    void SetLastSyncText();
    void SetSyncLock(bool locked);  // while locked, the panel says so, and pulling the list starts nothing

    void OnCreate() override;
    void OnActivate() override { SetLastSyncText(); }
    void OnFrame() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    float PullDistance() const;
    void SetReady(bool ready);

    bool m_ready = false;  // a release starts the upload
};
