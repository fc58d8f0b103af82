#pragma once

#include "screens/shared/FormViewController.h"

// Lists the changes of each version of the app, the newest version first.
class WasIstNeuViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/WasIstNeuView";

    void Initialize();
};
