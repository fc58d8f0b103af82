#pragma once

#include "base/EnumClasses.h"
#include "core/Setting.h"
#include "engine/base/Event.h"

// The user's settings, and a few things that the app remembers from run to run:
//     if (SettingsManager::Erfassung3D) ...
//     SettingsManager::Language = 1;
namespace SettingsManager {

void InitManager();  // at the start, before anything reads a setting

inline Event<> OnLanguageChanged;
inline Event<> OnDisplaySizeChanged;

void LanguageChanged();
void ApplyQuality();
bool CanVibrate();

inline Setting<int> DisplaySize{"DisplaySize", 3, {[] { OnDisplaySizeChanged.Raise(); }}};  // 0 (smallest) to 4
inline Setting<int> Quality{"Quality", 0, {ApplyQuality}};              // of the 3D scenes: 0 low, 1 medium, 2 high
inline Setting<bool> Erfassung3D{"Erfassung3D", true, {ApplyQuality}};  // the energy check shows the house in 3D
inline Setting<int> Language{"Language", 0, {LanguageChanged, nullptr, true}};  // 0 German, 1 English
inline Setting<bool> Vibration{"Vibration", false, {nullptr, CanVibrate}};
inline Setting<bool> AllowMobileData{"AllowMobileData", false};  // for uploads
inline Setting<Projektanzeige> ProjektanzeigeMode{"ProjektanzeigeMode", Projektanzeige::Kacheln};
inline Setting<int> ZahlenEingabeMode{"ZahlenEingabeMode", 1};     // 0 calculator, 1 strip of digits
inline Setting<bool> Erfassung3DCheck{"Erfassung3DCheck", false};  // stored, but nothing reads it

inline Setting<bool> FirstAppStart{"FirstAppStart", true};     // until the first start screen was built
inline Setting<bool> DBFixRaumBool{"DBFixRaumBool", false};    // the database was repaired once
inline Setting<bool> DBDamaged{"DBDamaged", false};            // the next start saves what can be read of its file
inline Setting<std::string> Username{"Username", ""};          // of the cloud account
inline Setting<std::string> Login{"Login", ""};                // marks its credential: a keyring may hold older ones
inline Setting<std::string> Kundennummer{"Kundennummer", ""};  // of the cloud account
inline Setting<std::optional<DateTime>> LastSyncDate{"LastSyncDate", std::nullopt};  // last successful upload

// What the cloud service has issued at the login; empty when logged out. It is kept by the desktop's secret service.
struct Credential {
    operator std::string() const;
    const Credential& operator=(const std::string& value) const;
    bool empty() const { return std::string(*this).empty(); }
    bool Lasts() const;  // false while it is forgotten when the app ends
};
inline constexpr Credential Password;

}
