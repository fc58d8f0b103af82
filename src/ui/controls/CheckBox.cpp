#include "ui/controls/CheckBox.h"

#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(CheckBox)

void CheckBox::Describe(Kind& kind) {
    Toggle::Describe(kind);
    kind.Requires<CanvasGroup>();
}

void CheckBox::StateChanged() {
    Toggle::StateChanged();
    if (!HasHost()) return;
    // The CanvasGroup may be gone while the object is being destroyed.
    if (const auto group = Get<CanvasGroup>()) group->Opacity = Interactable ? 1 : 0.45f;
}
