#include "ui/controls/ButtonToToggle.h"

#include "engine/input/Gesture.h"

REGISTER_COMPONENT(ButtonToToggle)

void ButtonToToggle::Describe(Kind& kind) {
    kind.Brings<Button>();
    kind.Property("toggle", &ButtonToToggle::Target);
}

void ButtonToToggle::OnCreate() {
    if (!Target) Target = Below<Toggle>();
    Get<Button>()->OnClick.Add(this, [this] {
        if (!Target || !Target->Interactable) return;
        if (Input::IsDoubleClick()) return;  // else it takes back what it has set, but not what that has changed
        Target->On = !*Target->On;
    });
}
