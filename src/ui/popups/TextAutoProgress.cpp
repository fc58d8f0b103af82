#include "ui/popups/TextAutoProgress.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"

REGISTER_COMPONENT(TextAutoProgress)
REGISTER_COMPONENT(AppearsLate)
REGISTER_COMPONENT(FitsLoadingBox)
REGISTER_COMPONENT(LoadingAutoRotation)

namespace {

constexpr double LATE = 0.5;  // seconds

}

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

void AppearsLate::OnCreate() {
    m_begin = std::chrono::steady_clock::now();
    Show(false);
}

void AppearsLate::OnFrame() {
    m_isSeen = m_isShown;                  // drawn since
    if (!m_since) m_since = Clock::Now();  // not before: what the frame has done until then may have taken long
    if (Clock::Now() - *m_since >= LATE) Show(true);
}

void AppearsLate::ShowInTheMiddle() {
    const std::chrono::duration<double> past = std::chrono::steady_clock::now() - m_begin;
    if (m_isSeen || !Enabled || past.count() < LATE || !App::HasWindow()) return;
    Show(true);
    App::DrawNow();
    m_isSeen = true;
}

void AppearsLate::Show(bool shown) {
    if (std::exchange(m_isShown, shown) == shown) return;
    for (const Ref<Object>& part : Host().Children()) part->Active = shown;
}

void FitsLoadingBox::OnRectChange() {
    constexpr float WIDTH = 400, BESIDE = 20;
    const Ref<Rect> box = Find<Rect>("GroupPanel");
    box->Size = {std::min(WIDTH, Get<Rect>()->Width() - 2 * BESIDE), box->Size->y};
}

void LoadingAutoRotation::OnFixedStep() { Host().SetLocalAngles({0, 0, Host().LocalAngles().z + 5}); }
