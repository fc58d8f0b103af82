#pragma once

#include "engine/scene/Kind.h"
#include "engine/ui/Graphic.h"

// How a control shows its state: the colour of its target times one of these, at once. In templates "none", or "tint"
// with none to five colours in this order.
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

// Base of the controls: catches touches, can be selected, and shows its state on its target. Alone it serves as a
// surface that lets nothing through.
class Selectable : public Component {
public:
    Property<bool> Interactable{*this, &Selectable::StateChanged, true};
    Property<PressLook> Press{*this, &Selectable::StateChanged};
    Property<Ref<Graphic>> Target{*this, &Selectable::StateChanged};  // its own image, unless told otherwise
    bool EveryTap = false;  // however quick; elsewhere a double click counts once

    void OnCreate() override;
    void OnDeactivate() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnSelect() override;
    void OnDeselect() override;
    void Hover(bool hovered);  // the mouse has come over it or left it

    static void Describe(Kind& kind);

protected:
    virtual void StateChanged();

private:
    bool m_hovered = false, m_pressed = false, m_selected = false;
};
