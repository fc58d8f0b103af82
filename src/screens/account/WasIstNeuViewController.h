#pragma once

#include "screens/shared/FormViewController.h"

// What has changed from version to version, the newest first.
class WasIstNeuViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/WasIstNeuView";

    void Initialize();
};
