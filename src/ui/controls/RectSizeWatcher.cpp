#include "ui/controls/RectSizeWatcher.h"

REGISTER_COMPONENT(RectSizeWatcher)

void RectSizeWatcher::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("on-rect-size-changed", &RectSizeWatcher::OnRectSizeChanged);
}

void RectSizeWatcher::OnRectChange() {
    const Area box = Get<Rect>()->Box();
    if (box.Size == std::exchange(m_lastSize, box.Size)) return;
    OnRectSizeChanged.Raise(box);
}
