#include "ui/animation/Slide.h"

#include "engine/ui/Rect.h"

void Slide::To(vec2 place, float share) {
    const Ref<Rect> rect = Get<Rect>();
    AnimateWith([rect, from = *rect->At, place](float done) { rect->At = glm::mix(from, place, done); }, share);
}

void Slide::Sideways(float from, float to) {
    const Ref<Rect> rect = Get<Rect>();
    AnimateWith(
        [rect, from, to](float done) {
            rect->At = {rect->Width() * glm::mix(from, to, done), rect->At->y};
        },
        0.05f);
}

void Slide::AnimateWith(std::function<void(float)> place, float share) {
    m_done = 0;
    place(0);
    RunByShare({[this] { return vec4(m_done, 0, 0, 0); },
                [this, place = std::move(place)](vec4 value) { place(m_done = value.x); }},
               vec4(1, 0, 0, 0), share);
}
