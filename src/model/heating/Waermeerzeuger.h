#pragma once

#include "model/Raum.h"

class Heizkreispumpe;

// The heat generator of the house, in its boiler room.
class Waermeerzeuger : public Record {
public:
    Waermeerzeuger();
    static std::shared_ptr<Waermeerzeuger> Create(Haus& house);  // creates and stores the heat generator of a house

    Parent<&Haus::AlleWaermeerzeuger> ParentHaus{*this, "Haus_UUID"};
    Link<&Raum::Waermeerzeuger> Aufstellraum{*this, "Aufstellraum_UUID"};  // the room whose Aufstellraum is set
    Column<enum Waermequelle> Waermequelle{*this, "Waermequelle"};
    Column<std::string> Hersteller{*this, "Hersteller"};
    Column<std::string> Typ{*this, "Typ"};
    Column<int> Baujahr{*this, "Baujahr"};  // 1949: before 1950
    Column<bool> Brennwert{*this, "Brennwert"};
    Column<int> MaxKesseltemperatur{*this, "MaxKesseltemperatur"};        // °C
    Column<int> MaxVorlauftemperatur{*this, "MaxVorlauftemperatur"};      // °C
    Column<int> MaxRuecklauftemperatur{*this, "MaxRuecklauftemperatur"};  // °C
    Column<bool> MindestvorlaufGefordert{*this, "MindestvorlaufGefordert"};
    Column<int> MindestvorlaufTemperatur{*this, "MindestvorlaufTemperatur"};  // °C
    // With Differenzdruckregler_pro_Strang, the heat generator has the only pump; otherwise each circuit has its own.
    Column<Gebaeude_Anlagentyp> Anlagentyp{*this, "Anlagentyp"};

    bool HasCentralPump() const { return Anlagentyp == Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang; }
    bool MovesPumpen(Gebaeude_Anlagentyp typ) const;  // whether the pumps change with this type: ask the user first
    void ChangeAnlagentyp(Gebaeude_Anlagentyp typ);   // also adds and deletes the pumps

    Many<Heizkreispumpe> Pumpen{*this};
    Heizkreispumpe* Pumpe() const;  // the first one, or nullptr
    Computed<bool> Pumpe_Vorhanden{*this, "Pumpe_Vorhanden", &Waermeerzeuger::HasPumpe,
                                   &Waermeerzeuger::SetPumpe_Vorhanden};
    Computed<std::string> Pumpenname{*this, "Pumpenname", &Waermeerzeuger::GetPumpenname};

    FieldMode FieldModeOf(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

    void SetAufstellraum(Raum& room);
    // The position of the heat generator in the plan, with height 0; none without a boiler room.
    std::optional<Vector3d> Position() const;

private:
    bool HasPumpe() const { return Pumpe(); }
    void SetPumpe_Vorhanden(bool there);
    std::string GetPumpenname() const;
};
