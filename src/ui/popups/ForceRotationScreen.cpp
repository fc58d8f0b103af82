#include "ui/popups/ForceRotationScreen.h"

#include "core/MainManager.h"
#include "engine/base/Clock.h"
#include "engine/device/Machine.h"
#include "engine/device/Screen.h"
#include "engine/scene/Object.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(ForceRotationScreen)

namespace {

// Minimum width of a desktop window, in pixels. It grows with the DPI only above LAPTOP_DPI: laptops are viewed from
// closer, so half of their screen is enough.
constexpr float LEAST_WIDTH = 640, LAPTOP_DPI = 130;

bool IsHeld() { return Machine::This().Kind == Machine::Type::Handheld; }

}

bool ForceRotationScreen::IsNeeded() {
    if (Screen::AllowedOrientations() != Screen::Orientations::LandscapeOnly) return false;
    if (IsHeld()) return !Screen::Landscape();
    return float(Screen::Size().x) < LEAST_WIDTH * std::max(1.0f, Screen::Dpi() / LAPTOP_DPI);
}

void ForceRotationScreen::OnFrame() {
    const Ref<Object> cover = Host().Children()[0];
    const bool needed = IsNeeded();
    if (cover->Active != needed) {
        cover->Active = needed;
        m_lock = needed ? MainManager::LockRaycast.Hold() : Lock::Holder();
        m_since = Clock::Now();
        // Takes the focus from a text that is being edited, and returns it when the cover disappears.
        Ui::Select(std::exchange(m_editedField, needed && Ui::EditedFieldBox() ? Ui::Selected() : nullptr));
        if (!needed) OnUncovered.Raise();
    }
    if (!needed) return;
    const Ref<Object> turn = cover->Find("Turn");
    turn->Active = IsHeld();
    cover->Find("Widen")->Active = !IsHeld();
    const int second = int(Clock::Now() - m_since) % 3;  // 0: upright phone, 1: with an arrow, 2: turned phone
    turn->Find("Handy")->SetLocalAngles({0, 0, second == 2 ? 270 : 0});
    turn->Find("Arrow")->Active = second == 1;
}
