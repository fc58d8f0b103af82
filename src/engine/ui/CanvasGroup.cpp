#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(CanvasGroup)

void CanvasGroup::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("opacity", &CanvasGroup::Opacity);
}
