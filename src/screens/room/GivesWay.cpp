#include "screens/room/GivesWay.h"

#include "engine/base/Areas.h"

REGISTER_COMPONENT(GivesWay)

void GivesWay::Describe(Kind& kind) {
    kind.Requires<Rect>();
    kind.Property("wide", &GivesWay::Wide);
    kind.Property("narrow", &GivesWay::Narrow);
    kind.Property("least", &GivesWay::Least);
    kind.Property("rise", &GivesWay::Rise);
    kind.Property("beside", &GivesWay::Beside);
    kind.Property("covers", &GivesWay::Covers);
}

void GivesWay::PlaceBetween(float left, float right) {
    constexpr float GAP = 10;
    const Ref<Rect> rect = Get<Rect>();
    const float screen = Rect::Of(*Host().ParentObject())->Width();
    if (rect->AnchorMin->x == 1) {
        const bool fits = right - left >= Least;
        rect->At = {m_at.x + right - screen, m_at.y + (fits ? 0 : Rise)};
        Host().Active = fits || Rise > 0;
        return;
    }
    const float width = Wide > 0 ? Wide : rect->Width();
    const float from = std::max(left, Beside.x) + GAP + width / 2, to = right - Beside.y - GAP - width / 2;
    const bool fits = from <= to;
    const float middle = fits ? std::clamp(screen / 2, from, to) : right - GAP - Narrow / 2;
    rect->At = {middle - screen / 2, m_at.y + (fits ? 0 : Rise)};
    if (Wide > 0)
        rect->Size = {fits ? Wide : Narrow, rect->Size->y};
    else
        Host().Active = fits;
    if (Covers) Covers->Host().Active = !Host().Active || !Overlap(rect->ScreenBox(), Covers->ScreenBox());
}
