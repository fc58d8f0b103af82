#pragma once

#include "screens/project/ProjektdatenViewModel.h"
#include "screens/shared/FormViewController.h"

// The user's own address.
class AdressViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/AdressView";

    void Initialize();

private:
    ProjektdatenViewModel m_texts;
};
