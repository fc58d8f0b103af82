#include "ui/controls/ButtonToToggle.h"

REGISTER_COMPONENT(ButtonToToggle)

void ButtonToToggle::Describe(Kind& kind) {
    kind.Brings<Button>();
    kind.Property("toggle", &ButtonToToggle::Toggle);
}

void ButtonToToggle::OnCreate() {
    if (!Toggle) Toggle = Below<class Toggle>();
    Get<Button>()->OnClick.Add(this, [this] {
        if (Toggle && Toggle->Interactable) Toggle->On = !*Toggle->On;
    });
}
