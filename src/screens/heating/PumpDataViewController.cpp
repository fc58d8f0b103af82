#include "screens/heating/PumpDataViewController.h"

#include "screens/heating/PumpenFilter.h"
#include "screens/room/PropertyScreens.h"
#include "ui/Bind.h"

static const PropertyScreen<PumpDataViewController, Heizkreispumpe> ENTRY;

void PumpDataViewController::Initialize(Heizkreispumpe& pump) {
    m_pumpe = pump;
    Bind(Find<Toggle>("chkAustauschbar"), pump.Austauschbar);
    Find<Button>("ButtonKatalog")->OnClick.Add(this, [this, &pump] { PumpenFilter::Open(*this, pump); });
    Edit(pump, {"Pumpe", "Pump"});
}

void PumpDataViewController::Update() {
    Find<Text>("Name/Value")->Text = m_pumpe->Name;
    Find<Text>("Hersteller/Value")->Text = m_pumpe->Hersteller;
    Find<Text>("Typ/Value")->Text = GetDescription(*m_pumpe->Typ);
    Find<Text>("Nennweite/Value")->Text = GetDescription(*m_pumpe->Nennweite);
    Find<Text>("Energielabel/Value")->Text = GetDescription(*m_pumpe->Energielabel);
}
