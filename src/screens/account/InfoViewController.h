#pragma once

#include "screens/shared/FormViewController.h"

// Version of the app and facts about the device, for talks with the support.
class InfoViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/InfoView";

    void Initialize();
    void SetActive(bool active) override;
};
