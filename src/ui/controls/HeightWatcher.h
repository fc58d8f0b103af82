#pragma once

#include "engine/ui/Rect.h"

// Raises an event when the height of its object changes, for example when a layout gains or loses rows.
class HeightWatcher : public Component {
public:
    Event<> OnHeightChanged;

    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Requires<Rect>(); }

private:
    float m_lastHeight = 0;
};
