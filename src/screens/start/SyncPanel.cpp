#include "screens/start/SyncPanel.h"

#include <algorithm>

#include "core/SettingsManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "ui/I18nText.h"

REGISTER_COMPONENT(SyncPanel)

namespace {

constexpr float PULL_HEIGHT = 150;  // canvas units that the list must be pulled
constexpr float AT_REST = 1;        // canvas units; below, the list is back in place
constexpr float TURN = 400;         // degrees per second
constexpr PaletteColour ACTIVE = Palette<"online">, INACTIVE = Palette<"off">;

}

void SyncPanel::OnCreate() { SetReady(false); }

void SyncPanel::SetLastSyncText() {
    const auto& date = *SettingsManager::LastSyncDate;
    const std::string text = date ? date->ToString("%d.%m.%y %H:%M:%S") : "-";
    Find<I18nText>("UpdateText")->i18n_text = {"Letzte Synchronisation: " + text, "Last synchronisation: " + text};
}

void SyncPanel::SetSyncLock(bool locked) {
    SetReady(false);
    for (const char* text : {"SyncText", "UpdateText"}) Find(text)->Active = !locked;
    Find("LockText")->Active = locked;
    Enabled = !locked;
}

void SyncPanel::OnFrame() {
    const float pulled = PullDistance();
    const bool held = Input::AnyHeld();
    if (!m_ready) {
        if (held && pulled > PULL_HEIGHT) SetReady(true);  // a list that bounces after a fling starts nothing
        return;
    }
    const Ref<Object> icon = Find("SyncIcon");
    icon->SetLocalAngles(icon->LocalAngles() - vec3(0, 0, TURN * Clock::Delta()));
    const auto isLost = [](const Pointer& pointer) { return pointer.Phase == Phase::Cancelled; };
    if (std::ranges::any_of(Input::Pointers(), isLost)) {  // a cancelled pointer is no release
        SetReady(false);
    } else if (held) {
        if (pulled < PULL_HEIGHT) SetReady(false);
    } else if (pulled <= AT_REST) {
        SetReady(false);
        OnStartSync.Raise();
    }
}

float SyncPanel::PullDistance() const {
    return Above<Canvas>()->Get<Rect>()->Height() - Host().Position().y / Host().Scale().y;
}

void SyncPanel::SetReady(bool ready) {
    m_ready = ready;
    Find<I18nText>("SyncText")->i18n_text =
        ready ? I18n_String("Zum Synchronisieren loslassen...", "Release to synchronise...")
              : I18n_String("Zum Synchronisieren runterziehen...", "Pull down to synchronise...");
    const Ref<Icon> icon = Find<Icon>("SyncIcon");
    icon->Color = ready ? ACTIVE : INACTIVE;
    if (!ready) icon->Host().SetLocalAngles(vec3(0));
}
