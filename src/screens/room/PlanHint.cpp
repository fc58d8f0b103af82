#include "screens/room/PlanHint.h"

#include "editor/KameraMovement.h"
#include "engine/base/Clock.h"

void PlanHint::Initialize(Ref<Rect> mark, vec2 grow) {
    m_mark = mark;
    m_size = mark->Size;
    m_grow = grow;
}

void PlanHint::Show(const std::optional<vec3>& place) {
    constexpr double HALF = 0.6;  // seconds to grow, and to shrink
    if (place && !m_mark->Host().Active) m_since = Clock::Now();
    m_mark->Host().Active = place.has_value();
    if (!place) return;
    const vec2 pixel(KameraMovement::Instance()->Cam2D->ToScreen(*place));
    Rect& around = *Rect::Of(*m_mark->Host().ParentObject());
    m_mark->At = around.ToUnits(pixel) - around.Box().Low;
    const double halves = std::fmod((Clock::Now() - m_since) / HALF, 2);
    m_mark->Size = m_size + m_grow * float(halves < 1 ? halves : 2 - halves);
}
