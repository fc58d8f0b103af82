#include "ui/popups/TextAutoProgress.h"

REGISTER_COMPONENT(TextAutoProgress)
REGISTER_COMPONENT(LoadingAutoRotation)

void TextAutoProgress::SetText(const std::string& text) {
    m_text = text;
    m_dots = 1;
    m_steps = 0;
    Show();
}

void TextAutoProgress::OnFixedStep() {
    if (++m_steps % 30 != 0) return;
    m_dots = m_dots % 3 + 1;
    Show();
}

void TextAutoProgress::Show() { Get<Text>()->Text = m_text.empty() ? "" : m_text + std::string(m_dots, '.'); }

void LoadingAutoRotation::OnFixedStep() { Host().SetLocalAngles({0, 0, Host().LocalAngles().z + 5}); }
