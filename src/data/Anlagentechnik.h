#pragma once

#include "data/BoundRecord.h"
#include "data/Verbrauch.h"

// Heating and hot water of the house in the energy check, and what they have consumed.
class Anlagentechnik : public BoundRecord {
public:
    Anlagentechnik() : BoundRecord("Anlagentechnik") {}
    // A new one, stored, with a common gas boiler.
    static std::shared_ptr<Anlagentechnik> Create(const Guid& house);

    Column<Guid> Haus_UUID{*this, "Haus_UUID"};

    BoundColumn<eWaermeUebergabe> WaermeUebergabe{*this, "WaermeUebergabe", MessageHandler::WaermeUebergabe};
    BoundColumn<eTemperaturRegelung> TemperaturAuslegung{*this, "TemperaturRegelung",
                                                         MessageHandler::TemperaturRegelung};
    BoundColumn<eDaemmQualitaet> DaemmQualitaet{*this, "DaemmQualitaet", MessageHandler::DaemmQualitaet};
    BoundColumn<eAuslegung> Auslegung{*this, "Auslegung", MessageHandler::Auslegung};

    BoundColumn<eWaermeerzeuger> WaermeErzeuger{*this, "WaermeErzeuger", MessageHandler::WaermeErzeuger};
    BoundColumn<eBrennstoff> Brennstoff{*this, "Brennstoff", MessageHandler::Brennstoff};
    // When it was installed.
    BoundColumn<DateTime> WaermeErzeuger_Alter{*this, "WaermeErzeuger_Alter", MessageHandler::Baujahr,
                                               DateTime(DateTime::Now().Year(), 1, 1),
                                               &MessageHandler::WaermeErzeugerAlter};
    BoundColumn<double> Leistung_Ist{*this, "Leistung_Ist", MessageHandler::Leistung};                // kW
    BoundColumn<bool> BeheizterBereich{*this, "BeheizterBereich", MessageHandler::BeheizterBereich};  // it stands there

    BoundColumn<eWaermeerzeugerWarmwasser> WaermeErzeugerWasser{*this, "WaermeErzeugerWasser",
                                                                MessageHandler::Warmwassererzeugung};
    BoundColumn<double> Warmwasser_TankVolumen{*this, "Warmwasser_TankVolumen",
                                               MessageHandler::Bereitschaftsvolumen};  // litres
    BoundColumn<bool> Warmwassererzeugung_ueber_Solar{*this, "Warmwassererzeugung_ueber_Solar",
                                                      MessageHandler::WarmwassererzeugungSolar};
    BoundColumn<bool> Warmwassererzeugung_mit_Zirkulation{*this, "Warmwassererzeugung_mit_Zirkulation",
                                                          MessageHandler::WarmwassererzeugungZirkulation};

    std::vector<std::shared_ptr<Verbrauch>> Verbraeuche;
    bool DeleteVerbrauch(std::shared_ptr<Verbrauch> period) { return DeleteFrom(Verbraeuche, std::move(period)); }

    void Load(const DataRow& row) override;
};
