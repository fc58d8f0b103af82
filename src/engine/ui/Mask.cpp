#include "engine/ui/Mask.h"

REGISTER_COMPONENT(Mask)

void Mask::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("clip", &Mask::Clip);
}
