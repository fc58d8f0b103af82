#include "screens/heating/HeatingDataViewController.h"

#include "engine/ui/Toggle.h"
#include "screens/heating/ValvePanel.h"
#include "screens/room/PropertyScreens.h"
#include "ui/Field.h"

static const PropertyScreen<HeatingDataViewController, Heizung> HEATER;

void HeatingDataViewController::Initialize(Heizung& heater) {
    Find<ValvePanel>("Ventile")->SelectTab(heater);
    Edit(heater, heater.Bezeichnung);
}

// The presets of new heaters: one for radiators and one for floor heatings. The user's next heater is a copy of the
// preset that is shown.
struct HeizungVorlageViewController : PropertyViewController {
    static constexpr const char* View = "RaumViews/HeizungVorlageView";
    void Initialize(Heizung& vorlage) {
        Edit(vorlage, {"Vorlage (Heizfläche)", "Template (Heat emitter)"});
        const auto show = [this, &house = *vorlage.Vorlage_Haus](bool floorHeating) {
            Heizung::FUSSBODEN_VORLAGE_ACTIVE = floorHeating;
            Heizung& active = Heizung::Vorlage(house, floorHeating);
            Get<Records>()->Show(active);
            Find<ValvePanel>("Ventile")->SelectTab(active);
        };
        const bool floorHeating = Heizung::FUSSBODEN_VORLAGE_ACTIVE;
        Find<Toggle>(floorHeating ? "Title/Fussboden" : "Title/Heizkoerper")->On = true;
        Find<Toggle>("Title/Fussboden")->OnChange.Add(this, show);
        show(floorHeating);
    }
};
static const PropertyScreen<HeizungVorlageViewController, Heizung> HEATER_PRESET{Vorlagen::Only};
