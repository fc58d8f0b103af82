#pragma once

#include "data/Record.h"

// Heating and hot water of the house in the energy check, and what they have consumed.
class Anlagentechnik : public Record {
public:
    Anlagentechnik() : Record("Anlagentechnik") {}
    // A new one, stored, with a common gas boiler.
    static std::shared_ptr<Anlagentechnik> Create(const Guid& house);

    Column<Guid> Haus_UUID{*this, "Haus_UUID"};

    Column<eWaermeUebergabe> WaermeUebergabe{*this, "WaermeUebergabe"};
    Column<eTemperaturRegelung> TemperaturAuslegung{*this, "TemperaturRegelung"};
    Column<eDaemmQualitaet> DaemmQualitaet{*this, "DaemmQualitaet"};
    Column<eAuslegung> Auslegung{*this, "Auslegung"};

    Column<eWaermeerzeuger> WaermeErzeuger{*this, "WaermeErzeuger"};
    Column<eBrennstoff> Brennstoff{*this, "Brennstoff"};
    // When it was installed.
    Column<DateTime> WaermeErzeuger_Alter{*this, "WaermeErzeuger_Alter", DateTime(DateTime::Now().Year(), 1, 1)};
    Column<double> Leistung_Ist{*this, "Leistung_Ist"};        // kW
    Column<bool> BeheizterBereich{*this, "BeheizterBereich"};  // it stands there

    Column<eWaermeerzeugerWarmwasser> WaermeErzeugerWasser{*this, "WaermeErzeugerWasser"};
    Column<double> Warmwasser_TankVolumen{*this, "Warmwasser_TankVolumen"};  // litres
    Column<bool> Warmwassererzeugung_ueber_Solar{*this, "Warmwassererzeugung_ueber_Solar"};
    Column<bool> Warmwassererzeugung_mit_Zirkulation{*this, "Warmwassererzeugung_mit_Zirkulation"};

    Many<class Verbrauch> Verbraeuche{*this};
};
