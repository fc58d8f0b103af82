#pragma once

#include "base/EnumClasses.h"
#include "core/Setting.h"
#include "engine/base/Event.h"

// The user's settings, and some state that the app keeps from run to run:
//     if (SettingsManager::Erfassung3D) ...
//     SettingsManager::Language = 1;
namespace SettingsManager {

void InitManager();  // call at the start, before any setting is read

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
inline Setting<bool> AllowMobileData{"AllowMobileData", false};  // for login and upload
inline Setting<Projektanzeige> ProjektanzeigeMode{"ProjektanzeigeMode", Projektanzeige::Kacheln};
inline Setting<int> ZahlenEingabeMode{"ZahlenEingabeMode", 1};     // 0 calculator, 1 strip of digits
inline Setting<bool> Erfassung3DCheck{"Erfassung3DCheck", false};  // stored, but nothing reads it

inline Setting<bool> FirstAppStart{"FirstAppStart", true};     // stored, but nothing reads it
inline Setting<bool> DBFixRaumBool{"DBFixRaumBool", false};    // old values of Raum.Beheizt have been converted
inline Setting<bool> DBDamaged{"DBDamaged", false};            // the next start repairs the database file
inline Setting<std::string> Username{"Username", ""};          // name of the cloud account
inline Setting<std::string> Login{"Login", ""};                // random prefix that marks the valid credential
inline Setting<std::string> Kundennummer{"Kundennummer", ""};  // stored, but nothing reads it
inline Setting<std::optional<DateTime>> LastSyncDate{"LastSyncDate", std::nullopt};  // last successful upload

// The credential that the cloud service issues at login; empty while logged out. Kept in the desktop's secret service,
// with Login as its prefix: a secret service that was locked may still hold the credential of an earlier login.
struct Credential {
    operator std::string() const;
    const Credential& operator=(const std::string& value) const;
    bool empty() const { return std::string(*this).empty(); }
    bool IsStored() const;  // false while the credential is in memory only
};
inline constexpr Credential Password;  // despite its name, never what the user has typed

}
