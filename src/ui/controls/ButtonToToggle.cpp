#include "ui/controls/ButtonToToggle.h"

REGISTER_COMPONENT(ButtonToToggle)

void ButtonToToggle::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("toggle", &ButtonToToggle::Target);
}

void ButtonToToggle::OnCreate() {
    if (!Target) Target = Below<Toggle>();
    Get<Button>()->OnClick.Add(this, [this] {
        if (Target && Target->Interactable) Target->On = !*Target->On;
    });
}
