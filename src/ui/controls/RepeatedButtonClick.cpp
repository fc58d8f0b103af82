#include "ui/controls/RepeatedButtonClick.h"

REGISTER_COMPONENT(RepeatedButtonClick)

void RepeatedButtonClick::OnFixedStep() {
    if (m_pressing) OnButtonPress.Raise();
}
