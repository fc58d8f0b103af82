#include "screens/heating/ValvePanel.h"

#include "engine/ui/Toggle.h"

REGISTER_COMPONENT(ValvePanel)

void ValvePanel::OnCreate() {
    for (const char* tab : {"Vorlauf", "Ruecklauf"})
        Find<Toggle>(tab)->OnChange.Add(this,
                                        [rows = Find(std::string(tab) + "ventil")](bool on) { rows->Active = on; });
}

void ValvePanel::SelectTab(const Heizung& heater) {
    const bool onlyBack = heater.Ruecklaufventil_Voreinstellbar && !heater.Vorlaufventil_Voreinstellbar;
    Find<Toggle>(onlyBack ? "Ruecklauf" : "Vorlauf")->On = true;
}
