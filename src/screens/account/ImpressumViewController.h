#pragma once

#include "screens/shared/FormViewController.h"

// Who is responsible for the app. All of it stands in the template.
class ImpressumViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/ImpressumView";

    void Initialize() { FormViewController::Initialize({"Impressum", "About us"}); }
};
