#pragma once

#include "model/heating/Heizung.h"
#include "screens/room/PropertyViewController.h"

// The templates for new heaters: one for radiators and one for floor heatings. The user's next heater is a copy of the
// template that is shown.
class HeizungVorlageViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeizungVorlageView";
    void Initialize(Heizung& vorlage);  // the template of either kind
};
