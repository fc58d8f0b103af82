#include "ui/panels/CircularButton.h"

#include "ui/panels/CircularLayer.h"

REGISTER_COMPONENT(CircularButton)

namespace {

constexpr Colour DISABLED_ICON{1, 1, 1, 0.4f};

}

void CircularButton::OnCreate() {
    Host().Name += Host().Tag;
    m_iconColor = Find<Graphic>("Icon")->Color;
    Get<Button>()->OnClick.Add(this, [this] {
        if (const Ref<CircularLayer> layer = Above<CircularLayer>()) layer->OnLayerButtonClick.Raise(this);
        OnButtonClick.Raise(this);
    });
}

void CircularButton::SetInteractable(bool interactable) {
    Get<Button>()->Interactable = interactable;
    Find("Shadow")->Active = interactable;
    Find<Graphic>("Icon")->Color = interactable ? m_iconColor : DISABLED_ICON;
}
