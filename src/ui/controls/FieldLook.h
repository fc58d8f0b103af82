#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

// Shows whether the user can edit a field. In a locked field, value and unit have the colour "ink-soft", a press has no
// visual effect, and Tab skips the field.
class FieldLook {
public:
    Colour Locked{};  // multiplied by the colour of a locked field

    void Attach(Ref<Button> button, std::initializer_list<Ref<Text>> texts) {
        m_button = button;
        m_press = button->Press;
        for (const Ref<Text>& text : texts)
            if (text) m_texts.emplace_back(text, text->Color);
    }
    void Show(bool interactable) const {
        if (m_button) {
            m_button->Press = interactable ? m_press : PressLook{.Disabled = Locked};
            m_button->Interactable = interactable;
        }
        for (const auto& [text, ink] : m_texts) text->Color = interactable ? ink : Palette<"ink-soft">;
    }

private:
    Ref<Button> m_button;
    PressLook m_press;
    std::vector<std::pair<Ref<Text>, Colour>> m_texts;
};
