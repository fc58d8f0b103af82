#include "engine/ui/Button.h"

#include "engine/ui/Image.h"

REGISTER_COMPONENT(Button)

void Button::Describe(Kind& kind) {
    Selectable::Describe(kind);
    kind.Requires<Image>();
    kind.Property("on-click", &Button::OnClick);
}

void Button::OnTap(const Pointer&) {
    if (Interactable) OnClick.Raise();
}
