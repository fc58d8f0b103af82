#pragma once

#include "engine/scene/Routine.h"
#include "engine/ui/Toggle.h"
#include "screens/start/ProjektEntry.h"

// A project as a tile with its preview picture. A long press selects the tile and begins the selection mode.
class ProjektKachel : public ProjektEntry {
public:
    void SetSelectionMode(bool selecting) override;
    bool Selected() const override { return m_selection->On; }
    void SetInView(bool inView) override;  // previews are large, and kept only while visible

    void OnCreate() override;
    void OnRectChange() override;

private:
    const Texts& TemplateTexts() const override;
    void LongPressed() override;
    Routine LoadPreview();
    void ShowPreview();

    Ref<Toggle> m_selection;  // covers the tile in selection mode, and takes its taps
    bool m_inView = false;
    RoutineHandle m_loading;
};
