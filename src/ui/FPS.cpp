#include "ui/FPS.h"

#include <cmath>
#include <utility>

#include "base/Numbers.h"
#include "engine/base/Clock.h"
#include "engine/ui/Text.h"

void FPS::OnFrame() {
    m_elapsed += Clock::Delta();
    m_sum += Clock::Scale / Clock::Delta();
    ++m_frames;
    if (m_elapsed < updateInterval) return;
    // Rounded as displayed, so that the colour matches the number.
    const double rate = std::round(std::exchange(m_sum, 0) / std::exchange(m_frames, 0) * 100) / 100;
    m_elapsed = 0;
    const auto text = Get<Text>();
    text->Text = Numbers::DoubleToString(rate, "0.00 FPS");
    text->Color = Colour::Of(rate < 10 ? 0xFF0000 : rate < 30 ? 0xFFEB04 : 0x00FF00);
}

void FPS::Describe(Kind& kind) {
    kind.Requires<Text>();
    kind.Property("update-interval", &FPS::updateInterval);
}

REGISTER_COMPONENT(FPS)
