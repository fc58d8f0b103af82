#pragma once

#include "core/SettingsManager.h"
#include "screens/shared/FormViewController.h"
#include "ui/controls/FieldProperty.h"

// The settings of the app, each stored and applied at once, and the way to account, help and information.
class SettingsViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/SettingsView";

    void Initialize();

private:
    template <class Screen>
    void Opens(const char* button);
    void Selects(const char* field, Setting<int>& setting, PropertyList entries);
    void Switches(const char* field, Setting<bool>& setting);
};
