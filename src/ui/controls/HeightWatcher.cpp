#include "ui/controls/HeightWatcher.h"

REGISTER_COMPONENT(HeightWatcher)

void HeightWatcher::OnRectChange() {
    const float height = Get<Rect>()->Height();
    if (height <= 0 || height == m_lastHeight) return;
    m_lastHeight = height;
    OnHeightChanged.Raise();
}
