#include "screens/room/ShownIn.h"

REGISTER_COMPONENT(ShownIn)

void ShownIn::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("plan", &ShownIn::Plan);
    kind.Property("house", &ShownIn::House);
    kind.Property("house-x", &ShownIn::HouseX);
}

void ShownIn::Show(bool house) {
    Host().Active = house ? House : Plan;
    const Ref<Rect> rect = Get<Rect>();
    if (HouseX) rect->At = {house ? *HouseX : m_planX, rect->At->y};
}
