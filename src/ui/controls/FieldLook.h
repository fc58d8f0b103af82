#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

// How a field shows whether its value can be changed: if not, the value is soft, touches leave no mark,
// and Tab passes it.
class FieldLook {
public:
    void Take(Ref<Button> button, Ref<Text> value) {
        m_button = button;
        m_value = value;
        m_press = button->Press;
        if (value) m_ink = value->Color;
    }
    void Show(bool interactable) const {
        if (m_button) {
            m_button->Press = interactable ? m_press : PressLook::None();
            m_button->Interactable = interactable;
        }
        if (m_value) m_value->Color = interactable ? m_ink : Palette<"ink-soft">;
    }

private:
    Ref<Button> m_button;
    Ref<Text> m_value;
    PressLook m_press;
    Colour m_ink;
};
