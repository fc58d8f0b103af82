#pragma once

#include "screens/shared/FormViewController.h"

// The settings of the app, each stored and applied at once, and the way to account, help and information.
class SettingsViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/SettingsView";

    void Initialize();

private:
    template <class Screen>
    void Opens(const char* button);
};
