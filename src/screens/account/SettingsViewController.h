#pragma once

#include "screens/shared/FormViewController.h"

// The settings of the app, which are stored and applied at once, and buttons to login, help, information and imprint.
class SettingsViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/SettingsView";

    void Initialize();

private:
    template <class Screen>
    void Opens(const char* button);
};
