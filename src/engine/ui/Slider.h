#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"

// A control for a number, set by dragging the handle or by pressing another point of the track.
class Slider : public Selectable {
public:
    Property<Towards> Direction{*this, &Slider::ValueChanged, Towards::Right};
    Property<float> Min{*this, &Slider::ValueChanged, 0};
    Property<float> Max{*this, &Slider::ValueChanged, 1};
    Property<bool> Whole{*this, &Slider::ValueChanged};  // whole numbers only
    Property<float> Value{*this, &Slider::ValueChanged};
    Property<Ref<Rect>> Handle{*this, &Slider::Show};  // moves within its parent, the track
    Property<Ref<Rect>> Fill{*this, &Slider::Show};    // stretches from Min to the value
    Event<float> OnChange;

    void SetSilently(float value);  // does not raise OnChange

    void OnCreate() override;
    void OnPress(const Pointer&) override;
    void OnDrag(const Pointer&) override;

    static void Describe(Kind& kind);

protected:
    virtual float HandleShare() const { return 0; }  // length of the handle as a share of the track
    void Show();

private:
    void ValueChanged();
    bool Vertical() const { return *Direction >= Towards::Up; }
    bool Reversed() const { return *Direction == Towards::Left || *Direction == Towards::Down; }
    float Share() const;
    float ShareAt(vec2 pixel) const;
    void MoveTo(float share);

    float m_told = 0;      // the value last reported by OnChange, or set silently
    float m_grip = 0;      // distance from the handle to the finger, as a share of the range
    bool m_ready = false;  // OnCreate has run: all properties of the template are set
    bool m_silent = false;
};

// Shows and sets which part of a long content is visible. The value 1 shows the top.
class ScrollBar : public Slider {
public:
    Property<float> Seen{*this, &ScrollBar::Resized, 0.2f};  // visible share of the content
    Ref<ScrollView> View;                                    // the scroll view that the bar controls, or none

    ScrollBar() { Direction = Towards::Up; }
    void OnCreate() override;
    void OnLateFrame() override;

    static void Describe(Kind& kind);

protected:
    float HandleShare() const override { return std::clamp(*Seen, 0.05f, 1.0f); }

private:
    void Resized() { Show(); }
};
