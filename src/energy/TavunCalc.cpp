#include "energy/TavunCalc.h"

#include <ostream>

#include "calc/BedarfVorgang.h"
#include "calc/VerbrauchVorgang.h"
#include "data/Adresse.h"
#include "energy/Bauteil.h"
#include "energy/Fensterflaeche.h"
#include "energy/Verbrauch.h"
#include "reference/WaermeErzeuger.h"

namespace {

using Source = TavunCalc::CHeatingData::SourceType;
using State = TavunCalc::CHeatingData::StateType;
using namespace Tavun::Data::Gebauede;
using Tavun::Bedarf::Berechnung::EWarmwasser;
using Tavun::Bedarf::Gebaeude::EBauweise;
using Tavun::Bedarf::Gebaeude::EFenstertyp;
using Tavun::Bedarf::Gebaeude::EHuellflaechentyp;

struct Fuel {
    Source From;
    State As;
};
Fuel FuelOf(eBrennstoff fuel) {
    using enum eBrennstoff;
    switch (fuel) {
        case Heizoel: break;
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
    return {Source::Oil, State::Liquid};
}

// In kW, for an area in m².
double UsualPower(double area, int year) {
    if (year <= 1977) return 3.5 * std::pow(area, 0.5);
    if (year <= 1986) return 2.2 * std::pow(area, 0.55);
    if (year <= 1994) return std::pow(area, 0.6) + 1.2;
    return 0.42 * std::pow(area, 0.7);
}

// All windows count as one kind: the one that loses most nearly what they do on average. There may be none yet.
EFenstertyp GlazingOf(const Energiehaus& house) {
    const Bauteil& parts = house.Bauteil();
    const EnumTable<FensterTyp, double> losses(
        {parts.UWert_Fenster_Einfach, parts.UWert_Fenster_Doppel, parts.UWert_Fenster_Waermeschutz});
    double all = 0, loss = 0;
    for (const Etage& storey : house.Etagen)
        for (const Hauswand& wall : storey.Waende)
            for (const Fensterflaeche& window : wall.Fenster) {
                const double area = window.Line().Area();
                all += area;
                loss += area * losses[window.FensterTyp];
            }
    const double average = all > 0 ? loss / all : losses[FensterTyp::Doppelt_Verglast];
    using enum EFenstertyp;
    return std::ranges::min({Einfach, Doppel, Iso, IsoTrippel}, {}, [&](EFenstertyp kind) {
        return std::abs(Tavun::UWerte::CUWerte::UWertFenster(kind) - average);
    });
}

// The usual heat losses are those of solid walls and floors, and of ceilings and roofs of wood. What loses less than
// that has insulation. What loses more counts as usual: the calculation has no words for it.
void AddStoreys(CGebaeudeData& request, const Energiehaus& house) {
    using enum EHuellflaechentyp;
    using enum EBauweise;
    const Bauteil& parts = house.Bauteil();
    Tavun::UWerte::CUWerte built;
    built.Baujahr = parts.Baujahr;
    const auto insulation = [&](EHuellflaechentyp part, EBauweise from, double loss, bool isAdded, double centimetres) {
        std::vector<CInsulationData> layers;
        if (const double usual = built.UWert(part, from); loss < usual)
            layers.push_back({.Thickness = built.LambdaDaemmung * (1 / loss - 1 / usual), .Type = 2});
        if (isAdded) layers.push_back({.Thickness = centimetres / 100, .Type = 2});
        return layers;
    };
    const auto roof = insulation(Dach, Holz, parts.UWert_Dach, parts.isDaemmung_Dach, parts.Daemmung_Dach);
    CStoreyData storey{
        .InsulationWall =
            insulation(Wand, massiv, parts.UWert_AussenWand, parts.isDaemmung_AussenWand, parts.Daemmung_AussenWand),
        .ConstructionWall = int(massiv),
        .InsulationCeilling = insulation(OGD, Holz, parts.UWert_ObersteGeschossDecke,
                                         parts.isDaemmung_ObersteGeschossDecke, parts.Daemmung_ObersteGeschossDecke),
        .ConstructionCeilling = int(Holz),
        .InsulationFloor = insulation(Boden, massiv, parts.UWert_KellerDecke, parts.isDaemmung_KellerDecke,
                                      parts.Daemmung_KellerDecke),
        .ConstructionFloor = int(massiv),
        .InsulationWindow = int(GlazingOf(house))};
    const auto& building = *request.Building;
    if (!building.RoofAreaExists)  // a flat one lies on the ceiling
        storey.InsulationCeilling.insert(storey.InsulationCeilling.end(), roof.begin(), roof.end());
    request.UpperHeatedStorey = request.LowerHeatedStorey = request.BuildingStoreyGround = storey;
    if (!building.RoofAreaExists) return;
    storey.InsulationCeilling = roof;
    request.BuildingStoreyRoofArea = storey;
    if (building.RoofAreaIsHeated) request.UpperHeatedStorey = request.BuildingStoreyRoofArea;
}

CDataBuilding BuildingOf(const Energiehaus& house) {
    const bool cellar = house.KellerAktiv, heatedCellar = cellar && house.KellerBeheizt;
    const bool roof = house.DachForm != Dachtypen::Flachdach, heatedRoof = roof && house.Dach().Beheizt;
    CDataBuilding building{.BasicFloorArea = house.GetGrundflaeche(),
                           .DemandToConsumptionFactor = 1,
                           .DemandToConsumptionFactorPrimary = 1,
                           .DemandToConsumptionFactorAdditional = 1,
                           .LocationType = int(*house.HausLage) + 1,
                           .StoreyCount = house.Etagenzahl,  // without cellar and attic, whether heated or not
                           .YearOfConstruction = house.Bauteil().Baujahr,
                           .RoofAreaExists = roof,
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
    if (heatedRoof) building.VentilationHeatRecoveryType = 2;  // its ducts run through heated rooms
    return building;
}

Source HeatSourceOf(eWaermeerzeuger pump) {
    using enum eWaermeerzeuger;
    switch (pump) {
        case Solewasser_Waermepumpe:
        case e1979_1994_Sole_Wasser_Waermepumpe:
        case bis_1978_Sole_Wasser_Waermepumpe: return Source::GroundSoil;
        case Wasser_Wasser_Waermepumpe:
        case e1979_1994_Wasser_Wasser_Waermepumpe:
        case bis_1978_Wasser_Wasser_Waermepumpe: return Source::GroundWater;
        default: return Source::AtmosphericAir;
    }
}

bool HasNewBurner(eWaermeerzeuger boiler) {
    using enum eWaermeerzeuger;
    switch (boiler) {
        case e1987_1994_NT_Geblaesekessel_Brennertausch:
        case e1987_1994_Geblaesekessel_Brennertausch:
        case vor_1987_NT_Geblaesekessel_Brennertausch:
        case e1978_1986_Geblaesekessel_Brennertausch:
        case vor_1978_Geblaesekessel_Brennertausch: return true;
        default: return false;
    }
}

void SetKind(CHeatingData& device, eWaermeerzeuger generator) {
    device.NewBurner = HasNewBurner(generator);
    switch (BrimovaDaten::GetWaermeerzeugerByErzeuger(generator).Typ) {
        case ErzeugerTyp::Waermepumpe:
            device.Type = CHeatingData::DeviceType::HeatPump;
            device.HeatSource = HeatSourceOf(generator);
            break;
        case ErzeugerTyp::Brennwert: device.IsCondensing = true; break;
        case ErzeugerTyp::Niedertemperatur: device.IsLowTemperature = true; break;
        // Next to nothing is lost up a chimney. The best boiler comes closest.
        case ErzeugerTyp::Fernwaerme:
        case ErzeugerTyp::Elektro: device.IsCondensing = device.NewBurner = true; break;
        case ErzeugerTyp::Standard:
        case ErzeugerTyp::Biomasse: device.IsConstant = true; break;
    }
}

CHeatingData HeatingOf(const Energiehaus& house, double area) {
    const Anlagentechnik& plant = house.Anlage();
    const Source source = TavunCalc::GetSourceType(plant.Brennstoff);
    const int thisYear = DateTime::Now().Year();
    CHeatingData device{.YearOfConstruction = std::max(*plant.Erzeugerjahr, *house.Bauteil().Baujahr),
                        .IsCentral = plant.WaermeUebergabe != eWaermeUebergabe::Dezentral,
                        .Consumption = 3000,
                        .FuelPrice = 0.48,
                        .ConsumptionStart = DateTime(thisYear, 1, 1),
                        .ConsumptionEnd = DateTime(thisYear, 12, 31),
                        .NominalPower = plant.Leistung_Ist,
                        .Source = source,
                        .HeatSource = source,
                        .State = TavunCalc::GetStateType(plant.Brennstoff)};
    if (device.IsCentral) SetKind(device, plant.WaermeErzeuger);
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
    AddStoreys(request, house);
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
        {"TavunInvestmentCosts", nullptr},  // nobody has asked for them
        VALUE(BuildingHeatingDemand),
        VALUE(BuildingHotWaterDemand),
    };
#undef VALUE
    Tavun::Bedarf::Berechnung::CVorgang demand;
    demand.Data = Request(house);
    const Result result = demand.BerechneErgebnis();
    for (const auto& [name, value] : VALUES)
        out << name << ":\n" << (value ? Numbers::Stored(result.*value) : "") << "\n";

    Tavun::Verbrauch::Berechnung::CVorgang consumption;
    consumption.Data = demand.Data;
    consumption.BerechneErgebnis();
}
