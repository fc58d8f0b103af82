#include "ui/popups/TextAutoProgress.h"

REGISTER_COMPONENT(TextAutoProgress)
REGISTER_COMPONENT(FitsLoadingBox)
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

void FitsLoadingBox::OnRectChange() {
    constexpr float WIDTH = 400, BESIDE = 20;
    const Ref<Rect> box = Find<Rect>("GroupPanel");
    box->Size = {std::min(WIDTH, Get<Rect>()->Width() - 2 * BESIDE), box->Size->y};
}

void LoadingAutoRotation::OnFixedStep() { Host().SetLocalAngles({0, 0, Host().LocalAngles().z + 5}); }
