#include "ui/DpCanvasScaler.h"

#include <algorithm>
#include <cmath>

#include "core/SettingsManager.h"
#include "engine/device/Machine.h"
#include "engine/device/Screen.h"
#include "engine/input/Gesture.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(DpCanvasScaler)

namespace {

constexpr float LEAST_DESKTOP_DPI = 96;
constexpr int TARGET_DPI[] = {240, 200, 180, 160, 120};  // by display size
constexpr int NORMAL = 2;                                // the display size that stands in for an invalid one
// Factor for TARGET_DPI on desktops, because the eye is further away from their screens. With the initial display
// size, 96 DPI give a scale of 1.
constexpr float DESKTOP = 96 / 160.0f;

}

float DpCanvasScaler::ScaleFactor(float dpi, int displaySize, bool isDesktop) const {
    if (dpi == 0) dpi = FallbackScreenDPI;
    if (isDesktop) dpi = std::max(dpi, LEAST_DESKTOP_DPI);
    const bool known = 0 <= displaySize && displaySize < int(std::size(TARGET_DPI));
    const float target = TargetDPI > 0 ? *TargetDPI : float(TARGET_DPI[known ? displaySize : NORMAL]);
    return std::nearbyint(dpi / (target * (isDesktop ? DESKTOP : 1)) * 10) / 10;
}

void DpCanvasScaler::Describe(Kind& kind) {
    kind.Requires<Canvas>();
    kind.Property("least", &DpCanvasScaler::Least);
    kind.Property("target-dpi", &DpCanvasScaler::TargetDPI);
    kind.Property("fallback-dpi", &DpCanvasScaler::FallbackScreenDPI);
}

void DpCanvasScaler::OnCreate() {
    Screen::OnResize.Add(this, &DpCanvasScaler::Update);
    SettingsManager::OnDisplaySizeChanged.Add(this, &DpCanvasScaler::Update);
    Update();
}

void DpCanvasScaler::Update() {
    const glm::ivec2 window = Screen::Size();
    const bool isDesktop = Machine::This().Kind == Machine::Type::Desktop;
    // On a handheld, only the on-screen keyboard lowers the window while the user types: the scale stays unchanged.
    if (!isDesktop && Ui::EditedFieldBox() && window.x == m_window.x && window.y < m_window.y) return;
    m_window = window;
    const float wanted = ScaleFactor(Screen::Dpi(), SettingsManager::DisplaySize, isDesktop);
    const vec2 fits = vec2(window) / glm::max(*Least, vec2(1));
    Get<Canvas>()->Scale = std::min({wanted, fits.x, fits.y});
    // Does not shrink with the scale of a small window, because fingers slip just as far there.
    Input::DragThreshold = std::nearbyint(wanted * 15);
}

int DpCanvasScaler::KeyboardHeight() const { return std::max(0, m_window.y - Screen::Size().y); }
