#pragma once

#include "energy/DateColumn.h"
#include "energy/Energiehaus.h"

class Verbrauch;

// Heating and hot water of the house, and what they have consumed.
class Anlagentechnik : public Record {
public:
    Anlagentechnik();
    // A new one, stored, with a common gas boiler.
    static void Create(Energiehaus& house);

    Parent<&Energiehaus::Anlagen> ParentHaus{*this, "Haus_UUID"};

    Column<eWaermeUebergabe> WaermeUebergabe{*this, "WaermeUebergabe", &Anlagentechnik::TransferChanged};
    Column<eTemperaturRegelung> TemperaturAuslegung{*this, "TemperaturRegelung"};
    Column<eDaemmQualitaet> DaemmQualitaet{*this, "DaemmQualitaet"};
    Column<eAuslegung> Auslegung{*this, "Auslegung"};

    Column<eWaermeerzeuger> WaermeErzeuger{*this, "WaermeErzeuger", &Anlagentechnik::GeneratorChanged};
    Column<eBrennstoff> Brennstoff{*this, "Brennstoff"};
    // When it was installed.
    DateColumn WaermeErzeuger_Alter{*this, "WaermeErzeuger_Alter", DateTime(DateTime::Now().Year(), 1, 1)};
    Computed<int> Erzeugerjahr{*this, "Erzeugerjahr", &Anlagentechnik::GetYear, &Anlagentechnik::SetYear};
    Column<double> Leistung_Ist{*this, "Leistung_Ist"};        // kW
    Column<bool> BeheizterBereich{*this, "BeheizterBereich"};  // it stands there

    Column<eWaermeerzeugerWarmwasser> WaermeErzeugerWasser{*this, "WaermeErzeugerWasser"};
    Column<double> Warmwasser_TankVolumen{*this, "Warmwasser_TankVolumen"};  // litres
    Column<bool> Warmwassererzeugung_ueber_Solar{*this, "Warmwassererzeugung_ueber_Solar"};
    Column<bool> Warmwassererzeugung_mit_Zirkulation{*this, "Warmwassererzeugung_mit_Zirkulation"};

    Many<Verbrauch> Verbraeuche{*this};

    // A tick that the present way of heating does not ask for stays stored, but no longer counts.
    bool Has(const Column<bool>& tick) const { return tick && Asks(tick) == Asked::Typed; }

    Asked Asks(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

private:
    int GetYear() const { return WaermeErzeuger_Alter->Year(); }
    void SetYear(int year) { WaermeErzeuger_Alter = DateTime(year, 1, 1); }
    void TransferChanged();
    void GeneratorChanged();
};
