#include "core/SettingsManager.h"

#include "base/Guid.h"
#include "base/I18n.h"
#include "engine/device/Screen.h"
#include "engine/device/Secret.h"
#include "engine/device/Vibration.h"
#include "engine/draw/Draw.h"

namespace SettingsManager {
namespace {

const std::string UNMARKED = "unmarked";  // Login of older versions, which stored the credential without a prefix

int CalculateInitialDisplaySize() {
    const float dpi = Screen::Dpi();
    return dpi >= 480 ? 0 : dpi >= 320 ? 1 : dpi >= 160 ? 2 : 3;
}

void ChangeQuality(int quality) {
    constexpr int PRESETS[] = {0, 3, 5};
    if (0 <= quality && quality <= 2) Draw::Quality = PRESETS[quality];
}

}

void InitManager() {
    if (!Preferences::Has("DisplaySize")) Preferences::Set("DisplaySize", CalculateInitialDisplaySize());
    if (Preferences::Has("Username") && !Preferences::Has("Login")) Preferences::Set("Login", UNMARKED);
    StoredSetting::LoadAll();
    OnDisplaySizeChanged.Raise();
    ChangeQuality(Quality);
    LanguageChanged();
}

void ApplyQuality() { ChangeQuality(Erfassung3D ? *Quality : 0); }

void LanguageChanged() {
    I18n_String::Language = Language;
    OnLanguageChanged.Raise();
}

bool CanVibrate() { return ::Vibration::Device->Supported(); }

Credential::operator std::string() const {
    const std::string kept = Login->empty() ? "" : Secret::Get();
    if (*Login == UNMARKED) return kept;
    return kept.starts_with(*Login) ? kept.substr(Login->size()) : "";
}

const Credential& Credential::operator=(const std::string& value) const {
    Login = value.empty() ? "" : Guid::New().ToString();
    Secret::Set(*Login + value);
    return *this;
}

bool Credential::IsStored() const { return Secret::IsStored(); }

}
