#pragma once

#include "screens/shared/FormViewController.h"

// The user's own address.
class AdressViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/AdressView";

    void Initialize();
};
