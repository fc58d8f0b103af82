#pragma once

#include "screens/project/ProjektdatenViewModel.h"
#include "ui/screens/ViewController.h"

// The user's own address.
class AdressViewController : public ViewController {
public:
    static constexpr const char* View = "ProjectViews/AdressView";

    void Initialize();
    void ChangeLayout() override;

private:
    void CalcViewHeight();

    ProjektdatenViewModel m_texts;
};
