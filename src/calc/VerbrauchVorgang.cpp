#include "calc/VerbrauchVorgang.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "base/Numbers.h"
#include "engine/device/Http.h"
#include "engine/device/Paths.h"

namespace Tavun::Verbrauch::Berechnung {

namespace {

// The number of complete days between two times.
int DaysBetween(const DateTime& from, const DateTime& to) {
    const auto day = [](const DateTime& time) {
        using namespace std::chrono;
        return sys_days(year(time.Year()) / time.Month() / time.Day());
    };
    const int days = int((day(to) - day(from)).count());
    return from.PlusDays(days) > to ? days - 1 : days;
}

std::string Trimmed(const std::string& text) {
    const char* white = " \t\r\n\v\f";
    const auto begin = text.find_first_not_of(white);
    return begin == text.npos ? "" : text.substr(begin, text.find_last_not_of(white) + 1 - begin);
}

}

std::optional<std::array<Anlage, 3>> CVorgang::BerechneErgebnis() {
    const auto& device = *Data->HeatingDevice;
    for (Anlage* plant : {&HeizungIst, &HeizungNeu1, &HeizungNeu2})
        plant->Nutzflaeche = Data->Building->UseableFloorArea;
    HeizungIst.Leistung = device.NominalPower;
    if (!(device.Consumption > 0)) return std::nullopt;

    Wetterstation = WetterstationAusPLZ(Data->BuildingAddress->PostCode);
    for (Anlage* plant : {&HeizungIst, &HeizungNeu1, &HeizungNeu2}) plant->Wetterstation = Wetterstation;
    BerechneVerbrauch();
    Einsparberechnung();
    return {{HeizungIst, HeizungNeu1, HeizungNeu2}};
}

// A placeholder: post codes are not assigned to weather stations yet.
std::string CVorgang::WetterstationAusPLZ(const std::string&) { return "WetterstationAusPLZ()"; }

double CVorgang::GetHeizwert(CHeatingData::SourceType source) const {
    switch (source) {
        case CHeatingData::SourceType::Gas: return Data->Config.Number("Heizwert_Erdgas");
        case CHeatingData::SourceType::Wood: return Data->Config.Number("Heizwert_Holz");
        case CHeatingData::SourceType::Electricity: return Data->Config.Number("Heizwert_Strom");
        case CHeatingData::SourceType::WoodPellets: return Data->Config.Number("Heizwert_Holzpellets");
        default: return Data->Config.Number("Heizwert_Heizoel");
    }
}

int CVorgang::KlimazeitfaktorWWW(const std::string& Ort, const DateTime& Von, const DateTime& Bis) const {
    const std::string url = "http://" + Data->Config.Text("Klimadaten_Hostname", "climate.invalid") + ":" +
                            Data->Config.Text("Klimadaten_Port", "82") +
                            "/Klimazeitfaktor?Ort=" + Http::Escaped(Ort, "()") + "&Von=" + Von.ToString("%Y%m%d") +
                            "&Bis=" + Bis.ToString("%Y%m%d");
    const Http::Request request = Http::Send({.Url = url,
                                              .Headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                                              .AnswerTimeout = 5,
                                              .Plain = true});  // unencrypted: station and dates are no secret
    while (!request.Done()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    std::optional<int> percent;
    if (request.Error().empty()) percent = Numbers::Parse<int>(Trimmed(request.Body()));
    const auto marker = Paths::Data() / "localhost";
    std::error_code ignored;  // the marker file is only a hint
    if (percent)
        std::filesystem::remove(marker, ignored);
    else
        std::ofstream(marker, std::ios::app);
    return percent.value_or(82);
}

void CVorgang::BerechneVerbrauch() {
    const auto& device = *Data->HeatingDevice;
    const double A = Data->Building->UseableFloorArea;
    const double perUnit = GetHeizwert(device.Source), perUnitOfWood = GetHeizwert(CHeatingData::SourceType::Wood);
    Anlage& ist = HeizungIst;

    ist.VerbrauchPrimaerGemessen = device.Consumption;
    ist.VerbrauchPrimaerGemessenkWh = perUnit * device.Consumption;

    // Central hot water is assumed to take 18 % of the energy, but at least 20 kWh per m² if the total exceeds that.
    double hotWater = 0;
    if (Data->WaterData->IsCentral) {
        hotWater = 0.18 * ist.VerbrauchPrimaerGemessenkWh;
        if (hotWater / A < 20 && ist.VerbrauchPrimaerGemessenkWh > 20 * A) hotWater = 20 * A;
    }
    ist.VerbrauchPrimaerGemessenWWkWh = hotWater;
    ist.VerbrauchPrimaerGemessenHzkWh = ist.VerbrauchPrimaerGemessenkWh - hotWater;

    // Of several wood stoves, the last one counts.
    for (const CHeatingData& additional : Data->HeatingAdditional) {
        if (additional.Source != CHeatingData::SourceType::Wood) continue;
        ist.VerbrauchZusatzGemessen = additional.Consumption;
        ist.VerbrauchZusatzGemessenkWh = perUnitOfWood * additional.Consumption;
        ist.VerbrauchZusatzAnteil = ist.VerbrauchZusatzGemessenkWh / ist.VerbrauchPrimaerGemessenHzkWh;
    }
    ist.VerbrauchGemessenWWkWh = ist.VerbrauchPrimaerGemessenWWkWh;
    ist.VerbrauchGemessenHzkWh = ist.VerbrauchZusatzGemessenkWh + ist.VerbrauchPrimaerGemessenHzkWh;
    ist.VerbrauchGemessenkWh = ist.VerbrauchPrimaerGemessenkWh + ist.VerbrauchZusatzGemessenkWh;

    const int percent = KlimazeitfaktorWWW(Wetterstation, device.ConsumptionStart, device.ConsumptionEnd);
    if (percent < 1)
        throw std::runtime_error(
            "Der Klimafaktor konnte nicht bestimmt werden. Überprüfen Sie Postleitzahl sowie Anfangs- und Enddatum des "
            "Verbrauchszeitraum.");
    KF = ist.KF = percent / 100.0;

    // KF corrects heating for weather and length of the period. Hot water depends on the length alone.
    const int days = DaysBetween(device.ConsumptionStart, device.ConsumptionEnd);
    ist.VerbrauchWarmwasser = ist.VerbrauchGemessenWWkWh * (365.0 / days);
    ist.VerbrauchHeizung = KF * ist.VerbrauchGemessenHzkWh;
    ist.VerbrauchkWh = ist.VerbrauchHeizung + ist.VerbrauchWarmwasser;
    ist.VerbrauchPrimaerHeizung = KF * ist.VerbrauchPrimaerGemessenHzkWh;
    ist.VerbrauchPrimaerkWh = ist.VerbrauchPrimaerHeizung + ist.VerbrauchWarmwasser;
    ist.VerbrauchZusatzHeizung = ist.VerbrauchZusatzkWh = KF * ist.VerbrauchZusatzGemessenkWh;

    ist.VerbrauchLiter = ist.VerbrauchPrimaerkWh / perUnit;
    ist.VerbrauchWarmwasserLiter = ist.VerbrauchGemessenWWkWh / perUnit;
    ist.VerbrauchZusatzVol = ist.VerbrauchZusatzkWh / perUnitOfWood;

    ist.VerbrauchWarmwasserQM = ist.VerbrauchWarmwasser / A;
    ist.VerbrauchPrimaerQM = ist.VerbrauchPrimaerkWh / A;
    ist.VerbrauchPrimaerHeizungQM = ist.VerbrauchPrimaerHeizung / A;
    ist.VerbrauchZusatzQM = ist.VerbrauchZusatzHeizungQM = ist.VerbrauchZusatzkWh / A;
    ist.VerbrauchHeizungQM = ist.VerbrauchHeizung / A;
    ist.VerbrauchQM = ist.VerbrauchHeizungQM + ist.VerbrauchWarmwasserQM;
}

void CVorgang::Einsparberechnung() {
    const Anlage& ist = HeizungIst;
    const double A = Data->Building->UseableFloorArea;
    const double efficiency = NutzungsgradIst();
    const double usedHotWater = efficiency * ist.VerbrauchWarmwasser;
    const double usedHeating = efficiency * ist.VerbrauchPrimaerHeizung;
    const double power = std::min(BerechneLeistung(ist.Leistung, usedHotWater + usedHeating), ist.Leistung);
    const double newEfficiency = NutzungsgradNeu(power);
    const double perLitre = Data->Config.WholeNumber("Heizwert_Heizoel");  // applied to every fuel

    for (Anlage* neu : {&HeizungNeu1, &HeizungNeu2}) {
        neu->KF = ist.KF;
        neu->VerbrauchZusatzHeizung = ist.VerbrauchZusatzHeizung;
        neu->VerbrauchZusatzkWh = ist.VerbrauchZusatzkWh;
        neu->VerbrauchZusatzQM = ist.VerbrauchZusatzQM;
        neu->VerbrauchZusatzHeizungQM = ist.VerbrauchZusatzHeizungQM;
        neu->VerbrauchZusatzVol = ist.VerbrauchZusatzVol;

        neu->Leistung = power;
        neu->VerbrauchWarmwasser = (neu == &HeizungNeu2 ? usedHotWater * 0.4 : usedHotWater) / newEfficiency;
        neu->VerbrauchPrimaerHeizung = usedHeating / newEfficiency;
        neu->VerbrauchPrimaerkWh = neu->VerbrauchPrimaerHeizung + neu->VerbrauchWarmwasser;
        neu->VerbrauchHeizung = neu->VerbrauchPrimaerHeizung + neu->VerbrauchZusatzHeizung;
        neu->VerbrauchkWh = neu->VerbrauchHeizung + neu->VerbrauchWarmwasser;
        neu->VerbrauchLiter = neu->VerbrauchPrimaerkWh / perLitre;
        neu->VerbrauchWarmwasserLiter = neu->VerbrauchkWh / perLitre;

        neu->VerbrauchPrimaerQM = neu->VerbrauchPrimaerkWh / A;
        neu->VerbrauchQM = neu->VerbrauchkWh / A;
        neu->VerbrauchWarmwasserQM = neu->VerbrauchWarmwasser / A;
        const bool central = Data->WaterData->IsCentral;
        neu->VerbrauchPrimaerHeizungQM = central ? neu->VerbrauchPrimaerHeizung / A : neu->VerbrauchPrimaerQM;
        neu->VerbrauchHeizungQM = central ? neu->VerbrauchHeizung / A : neu->VerbrauchQM;
    }
}

// The power of a new boiler in kW: delivers the useful energy in 1800 hours of full load, and is not below the smallest
// one in Config. If that is up to a fifth more than the old power, the old power is kept.
double CVorgang::BerechneLeistung(double LeistungAlt, double Nutzenergie) const {
    const double power = std::max(Nutzenergie / 1800, Data->Config.WholeNumber("LeistungBrennwertkessel"));
    return LeistungAlt < power && power <= 1.2 * LeistungAlt ? LeistungAlt : power;
}

double CVorgang::NutzungsgradIst() const {
    const auto& device = *Data->HeatingDevice;
    const auto kind = device.IsCondensing       ? Anlage::ktBrennwert
                      : device.IsLowTemperature ? Anlage::ktNiedertemp
                                                : Anlage::ktStdGeblaesekessel;
    return 1 / Anlage::Aufwandszahl(kind, device.YearOfConstruction, device.NewBurner, HeizungIst.Leistung,
                                    Data->Building->UseableFloorArea);
}
double CVorgang::NutzungsgradNeu(double LeistungNeu) const {
    return 1 / Anlage::Aufwandszahl(Anlage::ktBrennwert, 2007, true, LeistungNeu, Data->Building->UseableFloorArea);
}

}
