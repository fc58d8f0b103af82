#pragma once

#include "engine/ui/Toggle.h"
#include "screens/start/ProjektEntry.h"

// A project as a tile with its preview picture. Held for a while it is selected; then all tiles can be selected.
class ProjektKachel : public ProjektEntry {
public:
    void SetSelectionMode(bool selecting) override;
    bool Selected() const override { return m_selection->On; }
    bool SetInView(bool inView) override;  // previews are large and only kept for tiles that are seen

    void OnCreate() override;
    void OnRectChange() override;

private:
    const Texts& Shows() const override;
    void Held() override;

    Ref<Toggle> m_selection;  // covers the tile while selecting, and takes the taps
    bool m_inView = false;
};
