#pragma once

#include "screens/project/FormViewController.h"

// What has changed from version to version, the newest first.
class WasIstNeuViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/WasIstNeuView";

    void Initialize();
};
