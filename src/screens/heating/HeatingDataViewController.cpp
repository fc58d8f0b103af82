#include "screens/heating/HeatingDataViewController.h"

#include "editor/RoomManager.h"
#include "screens/heating/HeaterFields.h"
#include "screens/heating/ValvePanel.h"
#include "screens/room/PropertyScreens.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"
#include "ui/popups/PopUpManager.h"

static const PropertyScreen<HeatingDataViewController, Heizung> ENTRY;

void HeatingDataViewController::Initialize(Heizung& heater) {
    m_heizung = heater;
    Bind(Find<InputField>("Bezeichnung"), heater.Bezeichnung);
    Bind(Find<SelectionField>("Art"),
         BoundValue<Radiatortyp>(heater.RadiatorTyp, [this](Radiatortyp art) { ChangeArt(art); }), All<Radiatortyp>,
         Described);
    HeaterFields::BindMasse(*this, heater);
    HeaterFields::BindFussboden(*this, heater);
    HeaterFields::BindAnschluss(*this, heater);
    Find<ValvePanel>("Ventile")->Edit(heater);
    Bind(Find<Toggle>("chkAustauschbar"), heater.Austauschbar);
    Bind(
        Find<SelectionField>("Verteiler"),
        BoundValue<Verteiler*>(
            heater, [&heater] { return heater.Verteiler.Raw(); },
            [&heater](Verteiler* manifold) { heater.Verteiler = manifold; }),
        [&heater] {
            std::vector<Verteiler*> manifolds;
            if (heater.Heizkreis)
                for (Verteiler& manifold : heater.Heizkreis->Verteiler) manifolds.push_back(&manifold);
            return manifolds;
        },
        Named);
    Edit(heater, heater.Bezeichnung);
}

void HeatingDataViewController::Update() {
    const bool floorHeating = m_heizung->IstFussbodenheizung();
    HeaterFields::ShowArt(*this, *m_heizung);
    Find("Fussboden")->Active = floorHeating;
    Find("Verteiler")->Active = floorHeating;
    Find("Entfernung")->Active = !floorHeating;
    Find("ButtonAustauschbar")->Active = !floorHeating;
    Find<ValvePanel>("Ventile")->Update();
}

void HeatingDataViewController::ChangeArt(Radiatortyp art) {
    const auto change = [heater = m_heizung, art] {
        RoomManager::Instance()->Do("ChangeArt", Undoable::No, [&] { heater->ChangeArt(art); });
    };
    if (!m_heizung->NeedsNewHeizkreis(art)) return change();
    const bool floorHeating = art == Radiatortyp::Fussbodenheizung;
    Ask(*this,
        {std::string("Aus Berechnungsgründen dürfen sich Heizkörper und eine Fußbodenheizung nicht im selben Heizkreis "
                     "befinden. Soll für ") +
             (floorHeating ? "die Fußbodenheizung" : "den Heizkörper") + " ein neuer Heizkreis angelegt werden?",
         std::string("For the calculation, radiators and underfloor heating must not share a heating circuit. Create a "
                     "new heating circuit for the ") +
             (floorHeating ? "underfloor heating?" : "radiator?")},
        {"Heizkreis anlegen?", "Create heating circuit?"}, change);
}
