#pragma once

#include "model/heating/Heizung.h"
#include "screens/room/PropertyViewController.h"

// The presets of new heaters: one for radiators and one for floor heatings. The user's next heater is a copy of the
// preset that is shown.
class HeizungVorlageViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeizungVorlageView";
    void Initialize(Heizung& vorlage);  // the preset of either kind
};
