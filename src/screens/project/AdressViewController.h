#pragma once

#include "screens/project/FormViewController.h"

// The user's own address.
class AdressViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/AdressView";

    void Initialize();
};
