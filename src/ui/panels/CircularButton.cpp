#include "ui/panels/CircularButton.h"

#include "ui/panels/CircularLayer.h"

REGISTER_COMPONENT(CircularButton)

namespace {

constexpr Colour DISABLED{0.5f, 0.5f, 0.5f}, DISABLED_ICON{1, 1, 1, 0.4f};

}

void CircularButton::OnCreate() {
    Host().Name += Host().Tag;
    m_color = Find<Graphic>("Background")->Color;
    m_iconColor = Find<Graphic>("Icon")->Color;
    SetInteractable(Get<Button>()->Interactable);  // its template may have disabled it
    Get<Button>()->OnClick.Add(this, [this] {
        if (const Ref<CircularLayer> layer = Above<CircularLayer>()) layer->OnLayerButtonClick.Raise(this);
        OnButtonClick.Raise(this);
    });
}

void CircularButton::SetInteractable(bool interactable) {
    Get<Button>()->Interactable = interactable;
    Find("Shadow")->Active = interactable;
    Find<Graphic>("Background")->Color = interactable ? m_color : DISABLED;
    Find<Graphic>("Icon")->Color = interactable ? m_iconColor : DISABLED_ICON;
}
