#pragma once

#include "engine/ui/Rect.h"

// Raises an event when its object gets another size, for example when a layout gains or loses rows.
class RectSizeWatcher : public Component {
public:
    Event<Area> OnRectSizeChanged;  // with the box in canvas units from the pivot

    void OnRectChange() override;
    static void Describe(Kind& kind);

private:
    vec2 m_lastSize{0};
};
