#include "screens/project/SettingsViewController.h"

void SettingsViewController::Initialize() {
    Title = {"Einstellungen", "Settings"};
    VisibleItems = Items::BackButton | Items::Title;
}
