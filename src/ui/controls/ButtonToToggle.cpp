#include "ui/controls/ButtonToToggle.h"

#include "engine/ui/Ui.h"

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
        if (!Target || !Target->Interactable) return;
        Ui::EndTaps();  // else a double click takes back what it has set, but not what that has changed
        Target->On = !*Target->On;
        Ui::NoteEntered(Host(), Ui::Entered::Another);
    });
}
