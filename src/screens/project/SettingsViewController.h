#pragma once

#include "ui/screens/ViewController.h"

// The settings of the app.
class SettingsViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/SettingsView";

    void Initialize();
};
