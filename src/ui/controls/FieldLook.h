#pragma once

#include "engine/resources/Palette.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

// How a field shows whether its value can be changed: if not, the value and its unit are soft, touches leave no mark,
// and Tab passes it.
class FieldLook {
public:
    void Take(Ref<Button> button, std::initializer_list<Ref<Text>> texts) {
        m_button = button;
        m_press = button->Press;
        for (const Ref<Text>& text : texts)
            if (text) m_texts.emplace_back(text, text->Color);
    }
    void Show(bool interactable) const {
        if (m_button) {
            m_button->Press = interactable ? m_press : PressLook::None();
            m_button->Interactable = interactable;
        }
        for (const auto& [text, ink] : m_texts) text->Color = interactable ? ink : Palette<"ink-soft">;
    }

private:
    Ref<Button> m_button;
    PressLook m_press;
    std::vector<std::pair<Ref<Text>, Colour>> m_texts;
};
