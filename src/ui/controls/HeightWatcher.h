#pragma once

#include "engine/ui/Rect.h"

// Tells when its object gets another height, such as a layout whose rows come and go.
class HeightWatcher : public Component {
public:
    Event<> OnHeightChanged;

    void OnRectChange() override;
    static void Describe(Kind& kind) { kind.Brings<Rect>(); }

private:
    float m_lastHeight = 0;
};
