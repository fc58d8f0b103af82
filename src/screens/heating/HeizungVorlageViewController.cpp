#include "screens/heating/HeizungVorlageViewController.h"

#include "screens/heating/HeaterFields.h"
#include "screens/heating/ValvePanel.h"
#include "screens/room/PropertyScreens.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

static const PropertyScreen<HeizungVorlageViewController, Heizung> ENTRY{Vorlagen::Only};

void HeizungVorlageViewController::Initialize(Heizung& vorlage) {
    const Haus& house = *vorlage.Vorlage_Haus;
    m_heizkoerper = Heizung::Vorlage(house, false);
    m_fussboden = Heizung::Vorlage(house, true);

    const auto floorHeating = Find<Toggle>("Title/Fussboden");
    floorHeating->On = Heizung::FUSSBODEN_VORLAGE_ACTIVE;
    Find<Toggle>("Title/Heizkoerper")->On = !Heizung::FUSSBODEN_VORLAGE_ACTIVE;
    floorHeating->OnChange.Add(this, [this](bool on) {
        Heizung::FUSSBODEN_VORLAGE_ACTIVE = on;
        ShowActive();
    });

    Bind(
        Find<SelectionField>("Art"), m_heizkoerper->RadiatorTyp,
        [] {
            auto radiators = All<Radiatortyp>();
            std::erase(radiators, Radiatortyp::Fussbodenheizung);
            return radiators;
        },
        Described);
    HeaterFields::BindMasse(*this, *m_heizkoerper);
    HeaterFields::BindFussboden(*this, *m_fussboden);
    ShowActive();
    Edit(vorlage, {"Vorlage (Heizung)", "Template (Heating)"});
}

void HeizungVorlageViewController::ShowActive() {
    const bool floorHeating = Heizung::FUSSBODEN_VORLAGE_ACTIVE;
    Find("HeizkoerperPanel")->Active = !floorHeating;
    Find("FussbodenPanel")->Active = floorHeating;
    Find<ValvePanel>("Ventile")->Edit(floorHeating ? *m_fussboden : *m_heizkoerper);
}

void HeizungVorlageViewController::Update() {
    HeaterFields::ShowArt(*this, *m_heizkoerper);
    Find<ValvePanel>("Ventile")->Update();
}
