#pragma once

#include "engine/ui/Rect.h"

// Tells when its rect gets another size, to code that stands elsewhere.
class RectSizeWatcher : public Component {
public:
    Event<Ref<Rect>> OnRectSizeChanged;

    void OnRectChange() override { OnRectSizeChanged.Raise(Get<Rect>()); }
    static void Describe(Kind& kind);
};
