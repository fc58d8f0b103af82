#include "engine/ui/Ripple.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Text.h"

REGISTER_COMPONENT(Ripple)

namespace {

constexpr int SPREAD = 15, FADE = 10;      // duration in fixed steps
constexpr float BEGIN = 0.5f, END = 0.2f;  // opacity at the beginning and at the end of spreading

// Whether a point, relative to the centre, is inside a box with round corners.
bool Contains(vec2 half, float radius, vec2 point) {
    const vec2 past = glm::max(glm::abs(point) - (half - radius), vec2(0));
    return radius > 0 ? glm::dot(past, past) <= radius * radius : past == vec2(0);
}

}

Ripple::Ripple() { Touch = false; }

void Ripple::Describe(Kind& kind) {
    Graphic::Describe(kind);
    kind.Property("size", &Ripple::Size);
}

void Ripple::OnDeactivate() {
    m_left = 0;
    Repaint();  // else the disc would be visible when the screen is shown again
}

void Ripple::OnPress(const Pointer& pointer) {
    if (const Ref<Selectable> control = Get<Selectable>(); control && !control->Interactable) return;
    m_centre = HostRect().ToUnits(pointer.Position);
    m_held = true;
    m_spread = 1;
    m_left = FADE;
    Repaint();
}

void Ripple::OnRelease(const Pointer&) { m_held = false; }

void Ripple::OnFixedStep() {
    if (m_left == 0 || (m_held && m_spread == SPREAD)) return;
    if (m_spread < SPREAD)
        ++m_spread;
    else
        --m_left;
    Repaint();
}

Colour Ripple::Ink() const {
    if (*Color != Colour()) return *Color;
    if (const Ref<Text> text = Below<Text>()) return *text->Color;
    if (const Ref<Icon> icon = Below<Icon>()) return *icon->Color;
    return *Color;
}

// Guesses the corner radius from the image: a sprite with transparent corners is a disc, a pill, or a box with round
// corners.
float Ripple::CornerRadius() {
    const Ref<Image> image = Get<Image>();
    if (!image || !*image->Sprite) return 0;
    const Sprite& sprite = **image->Sprite;
    const glm::ivec2 corner(sprite.Part.Low);
    const Picture& pixels = sprite.Whole->Pixels();
    if (pixels.Empty() || pixels.At(corner.x, corner.y).A > 0.5f) return 0;
    const vec2 size = HostRect().Box().Size;
    const float most = std::min(size.x, size.y) / 2, border = sprite.Border[0] * sprite.UnitsPer100Pixels / 100;
    return border > 0 ? std::min(most, border) : most;
}

void Ripple::Paint(Painter& painter) {
    if (m_left == 0) return;
    const Area box = HostRect().Box();
    const float spread = float(m_spread) / SPREAD, radius = CornerRadius();
    const float reach = std::max(box.Size.x, box.Size.y) * Size / 200 * spread;
    const vec2 half = box.Size * 0.5f, middle = box.Centre(), centre = m_centre - middle;
    if (!Contains(half, radius, centre)) return;

    // A triangle fan around the pressed point. Its rays go in all directions and into the corners, and end at the edge
    // of the shape, which is found by bisection.
    std::vector<float> angles;
    for (int i = 0; i < 64; ++i) angles.push_back(glm::radians(float(i) * 360 / 64 - 180));
    for (const vec2 corner : {half, -half, vec2(half.x, -half.y), vec2(-half.x, half.y)})
        angles.push_back(std::atan2(corner.y - centre.y, corner.x - centre.x));
    std::ranges::sort(angles);
    std::vector<vec2> points{m_centre};
    std::vector<std::uint32_t> triangles;
    for (const float angle : angles) {
        const vec2 ray = vec2(std::cos(angle), std::sin(angle)) * reach;
        float inside = 0, outside = 1;
        if (Contains(half, radius, centre + ray)) inside = 1;
        for (int i = 0; i < 12 && inside < 1; ++i) {
            const float between = (inside + outside) / 2;
            (Contains(half, radius, centre + ray * between) ? inside : outside) = between;
        }
        points.push_back(m_centre + ray * inside);
        const auto last = std::uint32_t(points.size() - 1);
        triangles.insert(triangles.end(), {0, last, last < angles.size() ? last + 1 : 1});
    }
    const Colour ink = Ink();
    const float opacity = glm::mix(BEGIN, END, spread) * float(m_left) / FADE;
    painter.Fill(points, triangles, ink.WithAlpha(ink.A * opacity));
}
