#pragma once

#include "model/heating/Heizung.h"
#include "screens/room/PropertyViewController.h"

// What new heaters begin with: a template for radiators and one for floor heatings. The one that is seen is the one
// from which the user's next heater is made.
class HeizungVorlageViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeizungVorlageView";
    void Initialize(Heizung& vorlage);  // of either kind
};
