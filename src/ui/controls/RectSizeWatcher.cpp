#include "ui/controls/RectSizeWatcher.h"

REGISTER_COMPONENT(RectSizeWatcher)

void RectSizeWatcher::Describe(Kind& kind) {
    kind.Brings<Rect>();
    kind.Property("on-rect-size-changed", &RectSizeWatcher::OnRectSizeChanged);
}
