#include "energy/Anlagentechnik.h"

#include <algorithm>

#include "reference/WaermeErzeuger.h"

namespace {

constexpr int OLDEST_PLANT = 1949;  // stands for all years before 1950

std::vector<eTemperaturRegelung> ControlsOf(eWaermeUebergabe transfer) {
    using enum eTemperaturRegelung;
    switch (transfer) {
        case eWaermeUebergabe::Zentral:
            return {Thermostatventil_Auslegungsproportionalbereich_2K,
                    Thermostatventil_Auslegungsproportionalbereich_1K,
                    elektronische_Regeleinrichtung,
                    elektronische_Regeleinrichtung_Optimierungsfunktion,
                    ESC_1994_Handventile_gering_ohne_Tempvorregelung,
                    ESC_1994_Handventile_haeufig_ohne_Tempvorregelung,
                    ESC_1994_Handventile_gering_mit_Tempvorregelung,
                    ESC_1994_Handventile_haeufig_mit_Tempvorregelung,
                    ESC_1994_Thermostatventile_ohne_Tempvorregelung,
                    ESC_1994_Thermostatventile_mit_Tempvorregelung,
                    ESC_1994_Raumthermostat_ohne_Tempvorregelung,
                    ESC_1994_2Punkt_Einzelraum_mit_Tempvorregelung,
                    ESC_1994_stetige_Einzelraum_mit_Tempvorregelung};
        case eWaermeUebergabe::Fussboden:
            return {elektronische_Regeleinrichtung,
                    elektronische_Regeleinrichtung_Optimierungsfunktion,
                    Einzelraumregelung_Zweipunktregler_2K_Schaltdifferenz,
                    Einzelraumregelung_Zweipunktregler_05K_Schaltdifferenz,
                    ESC_1994_ohne_Einzelraum_Aussenwandbereich,
                    ESC_1994_ohne_Einzelraum_Innenwandbereich,
                    ESC_1994_mit_Einzelraum_Aussenwandbereich,
                    ESC_1994_mit_Einzelraum_Innenwandbereich};
        default: return {};
    }
}

std::vector<eWaermeerzeuger> GeneratorsOf(eWaermeUebergabe transfer) {
    std::vector<eWaermeerzeuger> generators;
    for (const WaermeErzeuger& one : BrimovaDaten::ErzeugerDaten())
        if (one.Dezentral == (transfer == eWaermeUebergabe::Dezentral)) generators.push_back(one.Erzeuger);
    return generators;
}

}

Anlagentechnik::Anlagentechnik() : Record("Anlagentechnik") {}

void Anlagentechnik::Create(Energiehaus& house) {
    const auto plant = std::make_shared<Anlagentechnik>();
    plant->ParentHaus = house;
    plant->WaermeErzeuger = eWaermeerzeuger::Standard_Kessel;
    plant->WaermeUebergabe = eWaermeUebergabe::Zentral;
    plant->BeheizterBereich = true;
    plant->Auslegung = eAuslegung::a_55_45;
    plant->WaermeErzeuger_Alter = DateTime(1987, 1, 1);
    plant->Brennstoff = eBrennstoff::Erdgas_E;
    plant->Leistung_Ist = 62;
    plant->Warmwassererzeugung_mit_Zirkulation = true;
    plant->Warmwassererzeugung_ueber_Solar = false;
    plant->Warmwasser_TankVolumen = 0;
    plant->Insert();
}

void Anlagentechnik::TransferChanged() {
    const auto controls = ControlsOf(WaermeUebergabe);
    if (!controls.empty()) TemperaturAuslegung = controls.front();
    const auto generators = GeneratorsOf(WaermeUebergabe);
    if (std::ranges::count(generators, *WaermeErzeuger) == 0) WaermeErzeuger = generators.front();
}

void Anlagentechnik::GeneratorChanged() {
    const auto& fuels = BrimovaDaten::GetWaermeerzeugerByErzeuger(WaermeErzeuger).Brennstoffe;
    if (!fuels.empty() && std::ranges::count(fuels, *Brennstoff) == 0) Brennstoff = fuels.front();
}

FieldMode Anlagentechnik::FieldModeOf(const NamedValue& value) const {
    using enum eWaermeerzeugerWarmwasser;
    if (value.Is(TemperaturAuslegung, DaemmQualitaet, Auslegung, Leistung_Ist))
        return EditableOrHidden(WaermeUebergabe != eWaermeUebergabe::Dezentral);
    if (value.Is(Warmwasser_TankVolumen, Warmwassererzeugung_mit_Zirkulation))
        return EditableOrHidden(WaermeErzeugerWasser == Zentral_UberHeizung ||
                                WaermeErzeugerWasser == Zentral_DirektBeheizterSpeicher);
    if (value.Is(Warmwassererzeugung_ueber_Solar)) return EditableOrHidden(WaermeErzeugerWasser == Zentral_UberHeizung);
    return FieldMode::Editable;
}

std::vector<std::string> Anlagentechnik::Offers(const NamedValue& value) const {
    if (value.Is(TemperaturAuslegung)) return ToNames(ControlsOf(WaermeUebergabe));
    if (value.Is(WaermeErzeuger)) return ToNames(GeneratorsOf(WaermeUebergabe));
    if (value.Is(Brennstoff)) return ToNames(BrimovaDaten::GetWaermeerzeugerByErzeuger(WaermeErzeuger).Brennstoffe);
    if (value.Is(Erzeugerjahr)) return YearsBackTo(OLDEST_PLANT);
    return Record::Offers(value);
}
