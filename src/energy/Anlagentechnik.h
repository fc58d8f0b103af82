#pragma once

#include "energy/DateColumn.h"
#include "energy/Energiehaus.h"

class Verbrauch;

// The heating and hot water system of a house in the energy check, with its consumption.
class Anlagentechnik : public Record {
public:
    Anlagentechnik();
    // Creates and stores the heating system of a house, with a common gas boiler.
    static void Create(Energiehaus& house);

    Parent<&Energiehaus::Anlagen> ParentHaus{*this, "Haus_UUID"};
    Column<Guid> Geschoss_UUID{*this, "Geschoss_UUID"};  // stored, but nothing reads it
    Column<Guid> Raum_UUID{*this, "Raum_UUID"};          // stored, but nothing reads it

    Column<eWaermeUebergabe> WaermeUebergabe{*this, "WaermeUebergabe", &Anlagentechnik::TransferChanged};
    Column<eTemperaturRegelung> TemperaturAuslegung{*this, "TemperaturRegelung"};  // control of room temperatures
    Column<eDaemmQualitaet> DaemmQualitaet{*this, "DaemmQualitaet"};
    Column<eAuslegung> Auslegung{*this, "Auslegung"};  // design temperatures of supply and return

    Column<eWaermeerzeuger> WaermeErzeuger{*this, "WaermeErzeuger", &Anlagentechnik::GeneratorChanged};
    Column<eBrennstoff> Brennstoff{*this, "Brennstoff"};
    // When the heat generator was installed.
    DateColumn WaermeErzeuger_Alter{*this, "WaermeErzeuger_Alter", DateTime(DateTime::Now().Year(), 1, 1)};
    Computed<int> Erzeugerjahr{*this, "Erzeugerjahr", &Anlagentechnik::GetYear, &Anlagentechnik::SetYear};
    Column<double> Leistung_Ist{*this, "Leistung_Ist"};        // kW
    Column<bool> BeheizterBereich{*this, "BeheizterBereich"};  // the heat generator stands in a heated room

    Column<eWaermeerzeugerWarmwasser> WaermeErzeugerWasser{*this, "WaermeErzeugerWasser"};
    Column<double> Warmwasser_TankVolumen{*this, "Warmwasser_TankVolumen"};  // litres
    Column<bool> Warmwassererzeugung_ueber_Solar{*this, "Warmwassererzeugung_ueber_Solar"};
    Column<bool> Warmwassererzeugung_mit_Zirkulation{*this, "Warmwassererzeugung_mit_Zirkulation"};

    Many<Verbrauch> Verbraeuche{*this};

    // Whether an option is ticked and applies to the chosen hot water system. Options that do not apply stay stored.
    bool Has(const Column<bool>& tick) const { return tick && FieldModeOf(tick) == FieldMode::Editable; }

    FieldMode FieldModeOf(const NamedValue& value) const override;
    std::vector<std::string> Offers(const NamedValue& value) const override;

private:
    int GetYear() const { return WaermeErzeuger_Alter->Year(); }
    void SetYear(int year) { WaermeErzeuger_Alter = DateTime(year, 1, 1); }
    void TransferChanged();
    void GeneratorChanged();
};
