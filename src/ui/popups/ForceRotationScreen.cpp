#include "ui/popups/ForceRotationScreen.h"

#include "core/MainManager.h"
#include "engine/base/Clock.h"
#include "engine/device/Machine.h"
#include "engine/device/Screen.h"
#include "engine/scene/Object.h"

REGISTER_COMPONENT(ForceRotationScreen)

namespace {

constexpr float LEAST_WIDTH = 640, LEAST_DPI = 96;  // of a window: half of a laptop's screen is enough

bool IsHeld() { return Machine::This().Kind == Machine::Type::Handheld; }

}

bool ForceRotationScreen::IsNeeded() {
    if (Screen::AllowedTurning() != Screen::Turning::LandscapeOnly) return false;
    if (IsHeld()) return !Screen::Landscape();
    return float(Screen::Size().x) < LEAST_WIDTH * std::max(1.0f, Screen::Dpi() / LEAST_DPI);
}

void ForceRotationScreen::OnFrame() {
    const Ref<Object> cover = Host().Children()[0], turn = cover->Find("Turn");
    if (const bool needed = IsNeeded(); cover->Active != needed) {
        cover->Active = needed;
        m_lock = needed ? MainManager::LockRaycast.Hold() : Lock::Holder();
        m_since = Clock::Now();
    }
    turn->Active = IsHeld();
    cover->Find("Widen")->Active = !IsHeld();
    const int second = int(Clock::Now() - m_since) % 3;  // the phone stands, is about to turn, and lies
    turn->Find("Handy")->SetLocalAngles({0, 0, second == 2 ? 270 : 0});
    turn->Find("Arrow")->Active = second == 1;
}
