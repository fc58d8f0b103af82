#include "screens/account/SettingsViewController.h"

#include "core/MainManager.h"
#include "core/SettingsManager.h"
#include "engine/resources/Load.h"
#include "engine/ui/Button.h"
#include "screens/account/HilfeViewController.h"
#include "screens/account/ImpressumViewController.h"
#include "screens/account/InfoViewController.h"
#include "screens/account/LoginViewController.h"
#include "ui/controls/BoolSelectionField.h"
#include "ui/screens/NavigationController.h"

void SettingsViewController::Initialize() {
    FormViewController::Initialize({"Einstellungen", "Settings"});
    Opens<LoginViewController>("LoginButton");
    Opens<HilfeViewController>("HilfeButton");
    Opens<InfoViewController>("InfoButton");
    Opens<ImpressumViewController>("ImpressumButton");

    Selects("DisplaySelection", SettingsManager::DisplaySize,
            Entries({{"Sehr klein", "Very small"},
                     {"Klein", "Small"},
                     "Normal",
                     {"Groß", "Large"},
                     {"Sehr groß", "Very large"}}));
    Selects("QualitySelection", SettingsManager::Quality,
            Entries({{"Niedrig", "Low"}, {"Mittel", "Medium"}, {"Hoch", "High"}}));
    Selects("LanguageSelection", SettingsManager::Language,
            {std::make_shared<FieldProperty>(0, "Deutsch", Load<Sprite>("flag_de")),
             std::make_shared<FieldProperty>(1, "English", Load<Sprite>("flag_en"))});
    Switches("MobileDataSelection", SettingsManager::AllowMobileData);
    Switches("VibrationSelection", SettingsManager::Vibration);
    const auto vibration = Find<BoolSelectionField>("VibrationSelection");
    vibration->Host().Active = SettingsManager::CanVibrate();
    vibration->OnPropertyChanged.Add(this, [](bool) { MainManager::Vibrate(); });
}

template <class Screen>
void SettingsViewController::Opens(const char* button) {
    Find<Button>(button)->OnClick.Add(this, [this] { ParentNavigationController->PushViewController<Screen>(true); });
}
