#include "ui/animation/Animations.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/Rect.h"
#include "engine/world/Camera.h"

namespace {

vec4 Of(float value) { return {value, 0, 0, 0}; }

}

void ControlFadeIn::Initialize(FadeDirection direction, float distance, float share) {
    const Ref<Rect> rect = Get<Rect>();
    if (!rect) return End();
    const bool isLevel = direction == FadeDirection::left || direction == FadeDirection::right;
    const bool isNegative = direction == FadeDirection::left || direction == FadeDirection::down;
    const int axis = isLevel ? 0 : 1;
    const float shift = isNegative ? -distance : distance;
    Run({[rect, axis] { return Of((*rect->At)[axis]); },
         [rect, axis](vec4 value) {
             vec2 at = rect->At;
             at[axis] = value.x;
             rect->At = at;
         }},
        Of((*rect->At)[axis] + shift), Of(shift * std::clamp(share, 0.01f, 1.0f)));
}

void ColorTransition::Initialize(Colour color, float share) {
    const Ref<Graphic> graphic = Get<Graphic>();
    if (!graphic) return End();
    RunByShare({[graphic] { return vec4(*graphic->Color); },
                [graphic](vec4 value) {
                    graphic->Color = Colour{value.r, value.g, value.b, value.a};
                }},
               color, share);
}

void ViewPortAnimation::Initialize(float width, float share) {
    const Ref<Camera> own = Get<Camera>();
    const Ref<Camera> camera = own ? own : Camera::Main();
    if (!camera) return End();
    RunByShare({[camera] { return Of(camera->View->Size.x); },
                [camera](vec4 value) {
                    camera->View = Area{camera->View->Low, {value.x, camera->View->Size.y}};
                }},
               Of(width), share);
}
