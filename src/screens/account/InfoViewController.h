#pragma once

#include "screens/shared/FormViewController.h"

// Shows the version of the app and facts about the device, for which the support asks.
class InfoViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/InfoView";

    void Initialize();
    void SetActive(bool active) override;
};
