#include "ui/controls/HardwareButton.h"

#include "engine/input/Input.h"

REGISTER_COMPONENT(HardwareButton)
REGISTER_COMPONENT(KeyShield)

bool HardwareButton::OnStroke(const Stroke& stroke) {
    if (!stroke.Is(Key::Escape) || BlockButtonClick || OnHardwareBackButtonClicked.Empty()) return false;
    OnHardwareBackButtonClicked.Raise();
    return true;
}
