#include "ui/animation/Slide.h"

#include "engine/ui/Rect.h"

void Slide::Sideways(float from, float to) {
    const Ref<Rect> rect = Get<Rect>();
    AnimateWith(
        [rect, from, to](float done) {
            rect->At = {rect->Width() * glm::mix(from, to, done), rect->At->y};
        },
        0.05f);
}
