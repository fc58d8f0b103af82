#include "engine/ui/Slider.h"

#include "engine/input/Input.h"

REGISTER_COMPONENT(Slider)
REGISTER_COMPONENT(ScrollBar)

// --- Slider

void Slider::Describe(Kind& kind) {
    Selectable::Describe(kind);
    kind.Requires<Rect>();
    kind.Property("direction", &Slider::Direction);
    kind.Property("min", &Slider::Min);
    kind.Property("max", &Slider::Max);
    kind.Property("whole", &Slider::Whole);
    kind.Property("value", &Slider::Value);
    kind.Property("handle", &Slider::Handle);
    kind.Property("fill", &Slider::Fill);
    kind.Property("on-change", &Slider::OnChange);
}

void Slider::OnCreate() {
    if (!*Target && *Handle) Target = (*Handle)->Get<Graphic>();
    Selectable::OnCreate();
    m_ready = true;
    SetSilently(*Value);
}

void Slider::SetSilently(float value) {
    const bool before = std::exchange(m_silent, true);
    Value = value;
    ValueChanged();
    m_silent = before;
}

void Slider::ValueChanged() {
    if (!m_ready) return;
    const float value = std::clamp(Whole ? std::round(*Value) : *Value, *Min, std::max(*Min, *Max));
    if (value != *Value) {
        Value = value;  // calls ValueChanged again
        return;
    }
    Show();
    if (m_silent)
        m_told = value;
    else if (std::exchange(m_told, value) != value)
        OnChange.Raise(value);
}

float Slider::Share() const { return *Max > *Min ? (*Value - *Min) / (*Max - *Min) : 0; }

void Slider::Show() {
    const int axis = Vertical();
    const auto stretch = [axis](const Ref<Rect>& rect, float from, float to) {
        if (!rect) return;
        vec2 low = *rect->AnchorMin, high = *rect->AnchorMax;
        low[axis] = from;
        high[axis] = to;
        rect->AnchorMin = low;
        rect->AnchorMax = high;
    };
    const float place = Reversed() ? 1 - Share() : Share(), length = HandleShare();
    stretch(*Handle, place * (1 - length), place * (1 - length) + length);
    stretch(*Fill, Reversed() ? place : 0, Reversed() ? 1 : place);
}

// --- Touches

// Converts a pixel to a share of the range from Min to Max: outside of 0 to 1 beyond the ends of the track.
float Slider::ShareAt(vec2 pixel) const {
    const Ref<Rect>& part = *Handle ? *Handle : *Fill;
    const Ref<Rect> track = part ? part->Host().Parent()->Get<Rect>() : Get<Rect>();
    const Area area = track->ScreenBox();
    const int axis = Vertical();
    const float length = HandleShare();
    if (area.Size[axis] <= 0 || length >= 1) return Share();
    const float share = ((pixel[axis] - area.Low[axis]) / area.Size[axis] - length / 2) / (1 - length);
    return Reversed() ? 1 - share : share;
}

void Slider::MoveTo(float share) {
    if (Interactable) Value = *Min + std::clamp(share, 0.0f, 1.0f) * (*Max - *Min);
}

void Slider::OnPress(const Pointer& pointer) {
    Selectable::OnPress(pointer);
    const bool onHandle = *Handle && (*Handle)->ScreenBox().Contains(pointer.Position);
    m_grip = onHandle ? ShareAt(pointer.Position) - Share() : 0;
    if (!onHandle) MoveTo(ShareAt(pointer.Position));
}

void Slider::OnDrag(const Pointer& pointer) { MoveTo(ShareAt(pointer.Position) - m_grip); }

// --- ScrollBar

void ScrollBar::Describe(Kind& kind) {
    Slider::Describe(kind);
    kind.Property("seen", &ScrollBar::Seen);
    kind.Property("view", &ScrollBar::View);
}

void ScrollBar::OnCreate() {
    Slider::OnCreate();
    OnChange.Add(this, [this](float value) {
        if (!View) return;
        vec2 position = View->Position();
        position[*Direction >= Towards::Up] = value;
        View->SetPosition(position);
    });
}

void ScrollBar::OnLateFrame() {
    if (!View || !View->Content) return;
    const int axis = *Direction >= Towards::Up;
    const Ref<Rect> seen = View->Get<Rect>();
    const float all = axis ? View->Content->Height() : View->Content->Width();
    Seen = all > 0 ? std::min(1.0f, (axis ? seen->Height() : seen->Width()) / all) : 1;
    SetSilently(View->Position()[axis]);
}
