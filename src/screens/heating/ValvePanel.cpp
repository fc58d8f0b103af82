#include "screens/heating/ValvePanel.h"

#include "core/Messages.h"
#include "screens/shared/Offers.h"
#include "ui/Bind.h"

REGISTER_COMPONENT(ValvePanel)

void ValvePanel::OnCreate() {
    for (const char* tab : {"Vorlauf", "Ruecklauf"})
        Find<Toggle>(tab)->OnChange.Add(this, [this](bool on) {
            if (on) ShowValve();
        });
}

void ValvePanel::Edit(Heizung& heater) {
    m_heizung = heater;
    const bool onlyBack = heater.Ruecklaufventil_Voreinstellbar && !heater.Vorlaufventil_Voreinstellbar;
    Find<Toggle>(onlyBack ? "Ruecklauf" : "Vorlauf")->On = true;
    ShowValve();
}

bool ValvePanel::IsRuecklauf() const { return Find<Toggle>("Ruecklauf")->On; }

void ValvePanel::ShowValve() {
    if (!m_heizung) return;
    Heizung& heater = *m_heizung;
    const bool back = IsRuecklauf();
    const auto place = [&heater, back] { return back ? heater.Ruecklaufventil() : heater.Vorlaufventil(); };
    auto& presettable = back ? heater.Ruecklaufventil_Voreinstellbar : heater.Vorlaufventil_Voreinstellbar;
    auto& maker = back ? heater.Ruecklaufventil_Hersteller : heater.Vorlaufventil_Hersteller;

    Bind(Find<Toggle>("ButtonVoreinstellbar/Checkbox"), BoundValue<bool>(presettable, [&](bool on) {
             presettable = on;
             if (heater.Vorlaufventil_Voreinstellbar && heater.Ruecklaufventil_Voreinstellbar)
                 Tell({"Wenn sowohl Vorlauf- als auch Rücklaufventil voreinstellbar sind, wird das Vorlaufventil für "
                       "die Berechnungen genutzt.",
                       "If both the flow valve and the return valve can be preset, the flow valve is used for the "
                       "calculation."},
                      {"Hinweis", "Note"}, MessageType::Warning);
         }));
    Bind(Find<Toggle>("ButtonVentileinsatz/Checkbox"), heater.Ventileinsatz);
    Bind(
        Find<SelectionField>("Anschluss"), back ? heater.Ruecklaufventil_Groesse : heater.Vorlaufventil_Groesse,
        [place] { return BrimovaDaten::VentilGroessen(place()); }, Described);
    Bind(
        Find<SelectionField>("Hersteller"), maker, [place] { return BrimovaDaten::VentilHersteller(place()); }, AsItIs);
    Bind(
        Find<SelectionField>("Typ"), back ? heater.Ruecklaufventil_Typ : heater.Vorlaufventil_Typ,
        [place, &maker] { return BrimovaDaten::VentilTypen(place(), *maker); }, AsItIs);
    Bind(Find<SelectionField>("Bauform"), back ? heater.Ruecklaufventil_Bauform : heater.Vorlaufventil_Bauform,
         All<VentilBauform>, Described);
    Update();
}

void ValvePanel::Update() {
    const bool back = IsRuecklauf();
    const bool presettable = back ? m_heizung->Ruecklaufventil_Voreinstellbar : m_heizung->Vorlaufventil_Voreinstellbar;
    for (const char* field : {"Anschluss", "Hersteller", "Typ", "Bauform"}) Find(field)->Active = presettable;
    Find("ButtonVentileinsatz")->Active = presettable && !back;
}
