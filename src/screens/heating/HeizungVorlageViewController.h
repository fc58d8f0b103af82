#pragma once

#include "model/heating/Heizung.h"
#include "screens/shared/PropertyViewController.h"

// What new heaters begin with: a template for radiators and one for floor heatings. The one that is seen is the one
// from which the user's next heater is made.
class HeizungVorlageViewController : public PropertyViewController {
public:
    static constexpr const char* View = "RaumViews/HeizungVorlageView";
    void Initialize(Heizung& vorlage);  // of either kind

protected:
    void Update() override;

private:
    void ShowActive();

    Ref<Heizung> m_heizkoerper, m_fussboden;
};
