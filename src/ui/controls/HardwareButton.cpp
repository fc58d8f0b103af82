#include "ui/controls/HardwareButton.h"

#include "engine/input/Input.h"

REGISTER_COMPONENT(HardwareButton)

void HardwareButton::OnFrame() {
    if (!BlockButtonClick && Input::Back()) OnHardwareBackButtonClicked.Raise();
}
