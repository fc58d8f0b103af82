#include "ui/controls/ButtonToToggle.h"

REGISTER_COMPONENT(ButtonToToggle)

void ButtonToToggle::Describe(Kind& kind) {
    kind.Brings<Button>();
    kind.Property("toggle", &ButtonToToggle::Target);
}

void ButtonToToggle::OnCreate() {
    if (!Target) Target = Below<Toggle>();
    const Ref<Button> button = Get<Button>();
    button->AsksFor = Button::Answer::Tick;
    button->OnClick.Add(this, [this] {
        if (Target && Target->Interactable) Target->On = !*Target->On;
    });
}
