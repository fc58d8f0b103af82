#include "screens/heating/CircuitDataViewController.h"

#include "model/heating/Waermeerzeuger.h"
#include "screens/heating/PlantFields.h"
#include "screens/heating/PumpFields.h"
#include "screens/room/PropertyScreens.h"

static const PropertyScreen<CircuitDataViewController, Heizkreis> ENTRY;

void CircuitDataViewController::Initialize(Heizkreis& circuit) {
    m_heizkreis = circuit;
    Bind(Find<InputField>("InputBezeichnung"), circuit.Bezeichnung);
    Bind(Find<CustomInput>("InputLaengsterStrang"), circuit.Laengster_Strang);
    Bind(Find<Toggle>("chkVorlauf"), circuit.Vorlauftemperatur_Gewuenscht);
    Bind(Find<CustomInput>("InputVorlauf"), circuit.Vorlauftemperatur);
    Bind(Find<Toggle>("chkMischer"), circuit.Temperatur_ueber_Mischer);
    PlantFields::BindMischer(Find<SelectionField>("SelectionMischer"), circuit);
    Bind(Find<CustomInput>("InputMischerKvs"), circuit.Mischer_Kvs);
    PumpFields::BindPumpe(*this, circuit);
    Edit(circuit, circuit.Bezeichnung);
}

void CircuitDataViewController::Update() {
    const bool mixed = m_heizkreis->Temperatur_ueber_Mischer;
    Find("InputVorlauf")->Active = *m_heizkreis->Vorlauftemperatur_Gewuenscht;
    Find("SelectionMischer")->Active = mixed;
    Find("InputMischerKvs")->Active = mixed && m_heizkreis->Mischer_Typ == Brimova_MischerTyp::Benutzerdefiniert;
    PumpFields::ShowPumpe(
        *this, *m_heizkreis,
        m_heizkreis->ParentHaus->Waermeerzeuger().Anlagentyp != Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang);
}
