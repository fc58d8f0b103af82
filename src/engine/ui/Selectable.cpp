#include "engine/ui/Selectable.h"

REGISTER_COMPONENT(Selectable)

bool FromText<PressLook>::Read(std::string_view text, PressLook& look, const Object* object) {
    look = {};
    Colour* const colours[] = {&look.Normal, &look.Hovered, &look.Pressed, &look.Selected, &look.Disabled};
    std::size_t count = 0;
    bool good = true;
    SplitText(text, ' ', [&](std::string_view part) {
        if (count == 0)
            good = EnumNames::Same(part, "tint") || EnumNames::Same(part, "none");
        else
            good = good && count <= std::size(colours) && FromText<Colour>::Read(part, *colours[count - 1], object);
        if (count == 0) look.Tint = EnumNames::Same(part, "tint");
        ++count;
    });
    return good && count > 0;
}

void Selectable::Describe(Kind& kind) {
    kind.Property("interactable", &Selectable::Interactable);
    kind.Property("press", &Selectable::Press);
    kind.Property("target", &Selectable::Target);
    kind.Property("every-tap", &Selectable::EveryTap);
}

void Selectable::OnCreate() {
    if (!*Target) Target = Get<Graphic>();
    StateChanged();
}

void Selectable::OnDeactivate() {
    m_hovered = m_pressed = m_selected = false;
    StateChanged();
}

void Selectable::OnPress(const Pointer&) {
    m_pressed = true;
    StateChanged();
}

void Selectable::OnRelease(const Pointer&) {
    m_pressed = false;
    StateChanged();
}

void Selectable::OnSelect() {
    m_selected = true;
    StateChanged();
}

void Selectable::OnDeselect() {
    m_selected = false;
    StateChanged();
}

void Selectable::Hover(bool hovered) {
    m_hovered = hovered;
    StateChanged();
}

void Selectable::StateChanged() {
    if (!*Target) return;
    (*Target)->Tint = !Press->Tint    ? Colour()
                      : !Interactable ? Press->Disabled
                      : m_pressed     ? Press->Pressed
                      : m_selected    ? Press->Selected
                      : m_hovered     ? Press->Hovered
                                      : Press->Normal;
}
