#pragma once

#include "engine/scene/Kind.h"
#include "engine/ui/Graphic.h"

// How a control shows its state: the colour of its target is multiplied by one of these colours. Templates write
// "none", or "tint" followed by up to five colours in this order.
struct PressLook {
    bool Tint = true;
    Colour Normal{};
    Colour Hovered{};
    Colour Pressed = Palette<"seam">;
    Colour Selected{};
    Colour Disabled{1, 1, 1, 0.45f};

    static PressLook None() { return {.Tint = false}; }
    bool operator==(const PressLook&) const = default;
};

template <>
struct FromText<PressLook> {
    static bool Read(std::string_view text, PressLook& look, const Object* object);
};

// Base class of controls: catches touches, can be selected, and shows its state with the colour of a graphic, the
// target. On its own, serves as a surface that no touch passes through.
class Selectable : public Component {
public:
    Property<bool> Interactable{*this, &Selectable::StateChanged, true};
    Property<PressLook> Press{*this, &Selectable::StateChanged};
    Property<Ref<Graphic>> Target{*this, &Selectable::StateChanged};  // default: the graphic on the same object
    bool EveryTap = false;                                            // whether a double click counts as two taps

    void OnCreate() override;
    void OnDeactivate() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnSelect() override;
    void OnDeselect() override;
    void Hover(bool hovered);  // called when the mouse enters or leaves the control

    static void Describe(Kind& kind);

protected:
    virtual void StateChanged();

private:
    bool m_hovered = false, m_pressed = false, m_selected = false;
};
