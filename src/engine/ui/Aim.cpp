#include "engine/ui/Aim.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Areas.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/LongList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"

namespace {

const void* ThingOf(const Object& control) {
    const Ref<LongList> rows = control.Above<LongList>();
    return rows ? rows->Shown(control) : nullptr;
}

bool TakesTap(const Object& object) {
    return std::ranges::any_of(object.Components(), [](const Component* component) {
        return component->Running() && component->KindOfThis().Overrides(Callback::Tap);
    });
}

}

void Aim::ForgetOld() {
    constexpr double REACTION = 0.45;  // seconds; who has seen them move taps later
    std::erase_if(m_moments, [](const Moment& moment) { return Clock::Now() - moment.Until > REACTION; });
}

void Aim::Remember() {
    ForgetOld();
    Moment now{Clock::Now()};
    for (const Canvas* canvas : Canvas::Shown())
        for (const Ref<Selectable>& control : canvas->AllBelow<Selectable>(Shown::Only)) {
            if (!TakesTap(control->Host())) continue;
            const Area box = control->Get<Rect>()->ScreenBox();
            const Ref<ScrollView> list = control->Above<ScrollView>();
            now.Controls.push_back({control->Host(), box, list ? Common(box, list->Get<Rect>()->ScreenBox()) : box,
                                    ThingOf(control->Host())});
        }
    m_moments.push_back(std::move(now));
}

std::optional<vec2> Aim::WayFrom(vec2 pixel) {
    ForgetOld();
    if (m_moments.empty()) return vec2(0);
    const std::vector<Seen>& controls = m_moments.front().Controls;
    const auto aim = std::ranges::find_if(controls | std::views::reverse,
                                          [&](const Seen& seen) { return seen.Part.Contains(pixel); });
    if (aim == controls.rend() || !aim->Control || !aim->Control->ActiveInScene()) return vec2(0);
    if (ThingOf(*aim->Control) != aim->Thing) return std::nullopt;
    const Area now = aim->Control->Get<Rect>()->ScreenBox();
    const vec2 way = now.Low + (pixel - aim->Box.Low) / aim->Box.Size * now.Size - pixel;
    if (glm::length(way) < 1) return vec2(0);

    const Ref<Object> hit = HitTest(pixel + way), instead = HitTest(pixel), around = aim->Control->Parent();
    const Ref<Selectable> row = around ? around->Above<Selectable>() : nullptr;  // to which a box leaves its taps
    const bool isThere = hit && (hit->IsBelow(*aim->Control) || (row && hit->IsBelow(row->Host())));
    const auto isInstead = [&](const Seen& seen) { return seen.Control && instead->IsBelow(*seen.Control); };
    const bool isNew = instead && instead->Above<Selectable>() && std::ranges::none_of(controls, isInstead);
    if (isThere && !isNew) return way;
    const Ref<ScrollView> list = aim->Control->Above<ScrollView>();
    const bool isOfList = list && instead && instead->IsBelow(list->Host());
    return isOfList ? std::nullopt : std::optional(vec2(0));
}
