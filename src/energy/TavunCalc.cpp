#include "energy/TavunCalc.h"

#include <ostream>

#include "calc/BedarfVorgang.h"
#include "calc/VerbrauchVorgang.h"
#include "data/Adresse.h"
#include "energy/Bauteil.h"
#include "energy/Dach.h"
#include "energy/Verbrauch.h"

namespace {

using Source = TavunCalc::CHeatingData::SourceType;
using State = TavunCalc::CHeatingData::StateType;
using namespace Tavun::Data::Gebauede;
using Tavun::Bedarf::Berechnung::EWarmwasser;
using Tavun::Bedarf::Gebaeude::EBauweise;
using Tavun::Bedarf::Gebaeude::EFenstertyp;

struct Fuel {
    Source From;
    State As;
};
Fuel FuelOf(eBrennstoff fuel) {
    using enum eBrennstoff;
    switch (fuel) {
        case Heizoel: return {Source::Oil, State::Liquid};
        case Erdgas_E:
        case Erdgas_LL:
        case Stadtgas:
        case FluessigGas: return {Source::Gas, State::Gaseous};
        case Steinkohle:
        case Koks:
        case Braunkohle: return {Source::Coal, State::Solid};
        case StueckHolz:
        case HolzHackschnitzel: return {Source::Wood, State::Solid};
        case HolzPellets: return {Source::WoodPellets, State::Pellets};
        case StromMix:
        case StromMix_Hilfsenergie:
        case StromMix_Nachtstrom:
        case StromMix_Sondertarif: return {Source::Electricity, State::Solid};
        case KraftWaerme_Fossil:
        case KraftWaerme_Regenerativ:
        case Heizwerk_Fossil:
        case Heizwerk_Regenerativ: return {Source::Geothermal, State::Solid};
        case Sonnen_Energie: return {Source::Solar, State::Solid};
        case Heizungswasser: return {Source::GroundWater, State::Liquid};
    }
    return {Source::None, State::Solid};
}

// The typical power of a heat generator in kW, by useful area in m² and year of construction.
double UsualPower(double area, int year) {
    if (year <= 1977) return 3.5 * std::pow(area, 0.5);
    if (year <= 1986) return 2.2 * std::pow(area, 0.55);
    if (year <= 1994) return std::pow(area, 0.6) + 1.2;
    return 0.42 * std::pow(area, 0.7);
}

// The constructions of every storey. With these, the calculation takes typical U-values for the year of construction,
// and ignores those that the user has entered.
const CStoreyData STANDARD_STOREY{.ConstructionWall = int(EBauweise::massiv),
                                  .ConstructionCeilling = int(EBauweise::massiv),
                                  .ConstructionFloor = int(EBauweise::massiv),
                                  .InsulationWindow = int(EFenstertyp::Doppel)};

CDataBuilding BuildingOf(const Energiehaus& house) {
    const bool cellar = house.KellerAktiv, heatedCellar = cellar && house.KellerBeheizt;
    const bool heatedRoof = house.DachForm != Dachtypen::Flachdach && house.Dach().Beheizt;
    CDataBuilding building{.BasicFloorArea = house.GetGrundflaeche(),
                           .DemandToConsumptionFactor = 1,
                           .DemandToConsumptionFactorPrimary = 1,
                           .DemandToConsumptionFactorAdditional = 1,
                           .LocationType = int(*house.HausLage) + 1,
                           .StoreyCount = house.Etagenzahl,  // without cellar and attic, even if they are heated
                           .YearOfConstruction = house.Bauteil().Baujahr,
                           .RoofAreaExists = true,  // a flat roof counts as an unheated attic
                           .RoofAreaIsHeated = heatedRoof,
                           .BasementExists = cellar,
                           .BasementIsHeated = heatedCellar,
                           .VentilationHeatRecoveryYOC = 2009};
    switch (*house.HausNutzung) {
        case HouseUse::Einfamilien: building.Type = 1; break;
        case HouseUse::Zweifamilien: building.Type = 4; break;
        default: building.Type = 2;
    }
    building.HeatedFloorArea = building.BasicFloorArea * (building.StoreyCount + heatedCellar + heatedRoof);
    if (heatedRoof) building.VentilationHeatRecoveryType = 2;  // ducts run through heated rooms
    return building;
}

// The kind of heat generator is not passed on: a central one counts as a constant-temperature boiler, unless it burns
// pellets.
CHeatingData HeatingOf(const Energiehaus& house, double area) {
    const Anlagentechnik& plant = house.Anlage();
    const Source source = TavunCalc::GetSourceType(plant.Brennstoff);
    const int thisYear = DateTime::Now().Year();
    CHeatingData device{.YearOfConstruction = std::max(*plant.Erzeugerjahr, *house.Bauteil().Baujahr),
                        .IsCentral = plant.WaermeUebergabe != eWaermeUebergabe::Dezentral,
                        .Consumption = 3000,  // assumed until the user has entered a period
                        .FuelPrice = 0.48,
                        .ConsumptionStart = DateTime(thisYear, 1, 1),
                        .ConsumptionEnd = DateTime(thisYear, 12, 31),
                        .NominalPower = plant.Leistung_Ist,
                        .Source = source,
                        .HeatSource = source,
                        .State = TavunCalc::GetStateType(plant.Brennstoff)};
    if (!plant.Verbraeuche.empty()) {
        const Verbrauch& period = plant.Verbraeuche.front();
        device.Consumption = period.Verbrauchswert;
        device.ConsumptionStart = period.Periode_Von;
        device.ConsumptionEnd = period.Periode_Bis;
    }
    if (device.NominalPower == 0) device.NominalPower = UsualPower(area, device.YearOfConstruction);
    return device;
}

}

Source TavunCalc::GetSourceType(eBrennstoff fuel) { return FuelOf(fuel).From; }
State TavunCalc::GetStateType(eBrennstoff fuel) { return FuelOf(fuel).As; }

CGebaeudeData TavunCalc::Request(const Energiehaus& house) {
    CGebaeudeData request;
    const Adresse& address = *house.Owner->Projektadresse;
    request.BuildingAddress = CDataAddress{address.Plz, address.Ort, address.Strasse, address.Hausnr};
    request.BuildingOwner = CDataOwner{"",          address.Vorname, address.Nachname, address.Plz,
                                       address.Ort, address.Strasse, address.Hausnr,   address.Telefon,
                                       address.Fax, address.Email};
    request.Building = BuildingOf(house);
    request.BuildingStoreyRoofArea = request.BuildingStoreyGround = STANDARD_STOREY;
    request.UpperHeatedStorey = request.LowerHeatedStorey = STANDARD_STOREY;
    request.Building->Geometrie = Tavun::Geometrie::CGeometrie(request);
    const double area = request.Building->Geometrie->NutzflaecheEnEV();
    request.Building->UseableFloorArea = area;
    request.HeatingDevice = HeatingOf(house, area);
    const Anlagentechnik& plant = house.Anlage();
    const bool onTheSpot = plant.WaermeErzeugerWasser == eWaermeerzeugerWarmwasser::Dezentral;
    request.WaterData =
        CHotWaterData{.HeaterType = int(onTheSpot ? EWarmwasser::Elektrospeicher : EWarmwasser::Heizkessel),
                      .IsCentral = !onTheSpot,
                      .HasCirculation = plant.Has(plant.Warmwassererzeugung_mit_Zirkulation),
                      .HasSolarSupport = plant.Has(plant.Warmwassererzeugung_ueber_Solar)};
    return request;
}

void TavunCalc::Calc(const Energiehaus& house, std::ostream& out) {
    using Result = TavunCalcService::EnergyContainer;
#define VALUE(NAME) \
    { #NAME, &Result::NAME }
    static constexpr std::pair<const char*, double Result::*> VALUES[] = {
        VALUE(UseableFloorArea),
        VALUE(UltimateEnergyDemand),
        VALUE(UltimateEnergyDemandByConsumption),
        VALUE(UltimateEnergyDemandHeating),
        VALUE(UltimateEnergyDemandHeatingByConsumption),
        VALUE(Co2EquivalentHeating),
        VALUE(Co2EquivalentHeatingByConsumption),
        VALUE(UltimateEnergyVolumeHeating),
        VALUE(UltimateEnergyVolumeHeatingByConsumption),
        VALUE(UltimateEnergyDemandSolarHeating),
        VALUE(UltimateEnergyDemandSolarHeatingByMainConsumption),
        VALUE(UltimateEnergyDemandAdditionalHeating),
        VALUE(UltimateEnergyDemandAdditionalHeatingByConsumption),
        VALUE(UltimateEnergyDemandAdditionalHeatingByMainConsumption),
        VALUE(Co2EquivalentAdditionalHeating),
        VALUE(Co2EquivalentAdditionalHeatingByConsumption),
        VALUE(Co2EquivalentAdditionalHeatingByMainConsumption),
        VALUE(UltimateEnergyVolumeAdditionalHeating),
        VALUE(UltimateEnergyVolumeAdditionalHeatingByConsumption),
        VALUE(UltimateEnergyVolumeAdditionalHeatingByMainConsumption),
        VALUE(PrimaryEnergyDemand),
        VALUE(ConsumptionFactor),
        VALUE(PrimaryConsumptionFactor),
        VALUE(AdditionalConsumptionFactor),
        VALUE(DemandEnhancement),
        VALUE(ExteriorWallArea),
        VALUE(RoofArea),
        VALUE(TopFloorCeilingArea),
        VALUE(BottomFloorCeilingArea),
        VALUE(WindowArea),
        {"TavunInvestmentCosts", nullptr},  // without a value, as the request selects no measures
        VALUE(BuildingHeatingDemand),
        VALUE(BuildingHotWaterDemand),
    };
#undef VALUE
    Tavun::Bedarf::Berechnung::CVorgang demand;
    demand.Data = Request(house);
    const Result result = demand.BerechneErgebnis();
    for (const auto& [name, value] : VALUES)
        out << name << ":\n" << (value ? Numbers::Stored(result.*value) : "") << "\n";

    // Only to exercise the consumption calculation: nothing shows its result yet.
    Tavun::Verbrauch::Berechnung::CVorgang consumption;
    consumption.Data = demand.Data;
    consumption.BerechneErgebnis();
}
