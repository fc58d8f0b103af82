#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"

// Sets a number by dragging its handle, or by touching where it shall go.
class Slider : public Selectable {
public:
    Property<Towards> Direction{*this, &Slider::ValueChanged, Towards::Right};
    Property<float> Min{*this, &Slider::ValueChanged, 0};
    Property<float> Max{*this, &Slider::ValueChanged, 1};
    Property<bool> Whole{*this, &Slider::ValueChanged};  // whole numbers only
    Property<float> Value{*this, &Slider::ValueChanged};
    Property<Ref<Rect>> Handle{*this, &Slider::Show};  // moves along its parent
    Property<Ref<Rect>> Fill{*this, &Slider::Show};    // reaches from the beginning to the value
    Event<float> OnChange;

    void SetSilently(float value);

    void OnCreate() override;
    void OnPress(const Pointer&) override;
    void OnDrag(const Pointer&) override;

    static void Describe(Kind& kind);

protected:
    virtual float HandleShare() const { return 0; }  // of the way that the handle takes up
    void Show();

private:
    void ValueChanged();
    bool Vertical() const { return *Direction >= Towards::Up; }
    bool Reversed() const { return *Direction == Towards::Left || *Direction == Towards::Down; }
    float Share() const;
    float ShareAt(vec2 pixel) const;
    void MoveTo(float share);

    float m_told = 0;
    float m_grip = 0;      // from the handle's place to the finger
    bool m_ready = false;  // has all that its template says
    bool m_silent = false;
};

// Shows and sets which part of something long is seen. The value 1 is the top.
class ScrollBar : public Slider {
public:
    Property<float> Seen{*this, &ScrollBar::Resized, 0.2f};  // share that is seen
    Ref<ScrollView> View;                                    // what it scrolls, if anything

    ScrollBar() { Direction = Towards::Up; }
    void OnCreate() override;
    void OnLateFrame() override;

    static void Describe(Kind& kind);

protected:
    float HandleShare() const override { return std::clamp(*Seen, 0.05f, 1.0f); }

private:
    void Resized() { Show(); }
};
