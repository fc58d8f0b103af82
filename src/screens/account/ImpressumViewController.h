#pragma once

#include "screens/shared/FormViewController.h"

// The imprint. Its text is in the template.
class ImpressumViewController : public FormViewController {
public:
    static constexpr const char* View = "ProjectViews/ImpressumView";

    void Initialize() { FormViewController::Initialize({"Impressum", "About us"}); }
};
