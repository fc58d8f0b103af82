#include "calc/BedarfVorgang.h"

#include "calc/Investment.h"

namespace Tavun::Bedarf::Berechnung {

using Data::Gebauede::CHeatingData;

namespace {

// The additional heat generators of a request, reduced to one: of several with a fuel, the last one counts.
struct Additional {
    std::optional<EBrennstoff> Fuel;
    double Share = 0.1;
    bool HasSolar = false;

    explicit Additional(const std::vector<CHeatingData>& generators) {
        for (const CHeatingData& generator : generators) {
            if (generator.HeatingShare > 0) Share = generator.HeatingShare;
            switch (generator.Source) {
                using enum CHeatingData::SourceType;
                case Oil: Fuel = EBrennstoff::Oel; break;
                case Gas: Fuel = EBrennstoff::Gas; break;
                case Coal: Fuel = EBrennstoff::Kohle; break;
                case Wood: Fuel = EBrennstoff::Holz; break;
                case Electricity: Fuel = EBrennstoff::Strom; break;
                case Solar: HasSolar = true; break;
                default: break;
            }
        }
    }
};

}

// Sets constructions and insulation of the envelope. Walls and windows of the ground floor stand for all storeys.
void CVorgang::SetzeHuelle() {
    using enum Bedarf::Gebaeude::EHuellflaechentyp;
    const auto set = [this](auto element, int construction, const auto& insulation) {
        Gebaeude->Bauweisen[element] = Bedarf::Gebaeude::EBauweise(construction);
        Gebaeude->Gedaemmt[element] = insulation;
    };
    const auto& attic = Data->Building->RoofAreaExists ? *Data->BuildingStoreyRoofArea : *Data->UpperHeatedStorey;
    const auto &upper = *Data->UpperHeatedStorey, &ground = *Data->BuildingStoreyGround;
    const auto& lower = *Data->LowerHeatedStorey;
    set(Dach, attic.ConstructionCeilling, attic.InsulationCeilling);
    set(OGD, upper.ConstructionCeilling, upper.InsulationCeilling);
    set(Wand, ground.ConstructionWall, ground.InsulationWall);
    set(Boden, lower.ConstructionFloor, lower.InsulationFloor);
    Gebaeude->Fenstertyp = Bedarf::Gebaeude::EFenstertyp(ground.InsulationWindow);
    Gebaeude->UWerte.Baujahr = Data->Building->YearOfConstruction;
}

double CVorgang::Heizwert() const {
    const auto& request = *Gebaeude->Data;
    switch (request.HeatingDevice->Source) {
        case CHeatingData::SourceType::Electricity: return 1;
        case CHeatingData::SourceType::Gas: return request.Config.Exactly<double>("Heizwert_Erdgas");
        default: return request.Config.Exactly<double>("Heizwert_Heizoel");
    }
}

TavunCalcService::EnergyContainer CVorgang::BerechneErgebnis() {
    auto& building = *Data->Building;
    const auto& device = *Data->HeatingDevice;
    const auto& water = *Data->WaterData;
    Gebaeude = CGebaeude(Data);
    SetzeHuelle();

    const Additional additional(Data->HeatingAdditional);
    SetzeHeizung(device.IsCentral, additional.Fuel.has_value(), additional.Fuel.value_or(EBrennstoff::Oel),
                 additional.Share, additional.HasSolar);
    SetzeWarmwasser(EWarmwasser(water.HeaterType), water.HasCirculation, water.HasSolarSupport);
    SetzeLueftungsanlage();

    const auto& geometry = *Gebaeude->Geometrie;
    const double area = geometry.NutzflaecheEnEV();
    TavunCalcService::EnergyContainer result;
    result.UseableFloorArea = area;
    result.BottomFloorCeilingArea = geometry.Grundflaeche;
    result.TopFloorCeilingArea = geometry.NettoHuellflaecheOGD();
    result.WindowArea = geometry.NettoFensterflaeche();
    result.RoofArea = geometry.NettoHuellflaecheDach();
    result.ExteriorWallArea = geometry.NettoHuellflaecheAW();
    result.BuildingHotWaterDemand = Gebaeude->WarmwasserWaermebedarf();
    result.BuildingHeatingDemand = Gebaeude->Heizwaermebedarf();

    const auto energy = [&](Anlage::ETypEnergiebedarf type) {
        auto all =
            Gebaeude->Anlagen.Energiebedarf(result.BuildingHotWaterDemand, result.BuildingHeatingDemand, area, type);
        if (all.Gesamt < 0) all.Gesamt = 0;
        if (all.Heizung < 0) all.Heizung = 0;
        return all;
    };
    const auto finalEnergy = energy(Anlage::ETypEnergiebedarf::End);
    result.UltimateEnergyDemand = finalEnergy.Gesamt / area;
    result.UltimateEnergyDemandHeating = finalEnergy.Heizung / area;
    if (finalEnergy.ZusatzHeizung > 0) result.UltimateEnergyDemandAdditionalHeating = finalEnergy.ZusatzHeizung / area;

    // A factor of 1 means that the demand is not calibrated with the consumption yet.
    const auto calibrate = [](double& factor, double consumption, double draft, double demand) {
        if (factor == 1 && consumption > 0) factor = (draft > 0 ? draft : demand) / consumption;
        return factor;
    };
    result.ConsumptionFactor = calibrate(building.DemandToConsumptionFactor, building.DraftConsumption,
                                         building.DraftDemand, result.UltimateEnergyDemand);
    result.PrimaryConsumptionFactor =
        calibrate(building.DemandToConsumptionFactorPrimary, building.DraftConsumptionPrimary,
                  building.DraftDemandPrimary, result.UltimateEnergyDemandHeating);
    result.AdditionalConsumptionFactor =
        calibrate(building.DemandToConsumptionFactorAdditional, building.DraftConsumptionAdditional,
                  building.DraftDemandAdditional, result.UltimateEnergyDemandAdditionalHeating);
    const double byAll = 1 / result.ConsumptionFactor, byMain = 1 / result.PrimaryConsumptionFactor,
                 byAdditional = 1 / result.AdditionalConsumptionFactor;

    result.UltimateEnergyDemandByConsumption = result.UltimateEnergyDemand * byAll;
    result.UltimateEnergyDemandHeatingByConsumption = result.UltimateEnergyDemandHeating * byMain;
    result.UltimateEnergyVolumeHeating = finalEnergy.Heizung / Heizwert();
    result.UltimateEnergyVolumeHeatingByConsumption = result.UltimateEnergyVolumeHeating * byMain;
    if (finalEnergy.Solar > 0) {
        result.UltimateEnergyDemandSolarHeating = finalEnergy.Solar / area;
        result.UltimateEnergyDemandSolarHeatingByMainConsumption = result.UltimateEnergyDemandSolarHeating * byAll;
    }
    if (finalEnergy.ZusatzHeizung > 0) {
        const double perUnit =
            Data->Config.Exactly<double>(additional.Fuel == EBrennstoff::Gas ? "Heizwert_Erdgas" : "Heizwert_Holz");
        const double demand = result.UltimateEnergyDemandAdditionalHeating,
                     volume = finalEnergy.ZusatzHeizung / perUnit;
        result.UltimateEnergyVolumeAdditionalHeating = volume;
        result.UltimateEnergyVolumeAdditionalHeatingByConsumption = volume * byAdditional;
        result.UltimateEnergyVolumeAdditionalHeatingByMainConsumption = volume * byAll;
        result.UltimateEnergyDemandAdditionalHeatingByConsumption = demand * byAdditional;
        result.UltimateEnergyDemandAdditionalHeatingByMainConsumption = byAll * demand;
    }
    if (building.DraftDemand > 0)
        result.DemandEnhancement = 100 / building.DraftDemand * result.UltimateEnergyDemand - 100;

    const auto primaryEnergy = energy(Anlage::ETypEnergiebedarf::Primaer);
    result.PrimaryEnergyDemand = primaryEnergy.Gesamt / area;

    if (Data->Investment > 0 || building.CalculateInvestmentCosts) {
        Tavun::Investment::Investment investment(Data);
        if (building.CalculateInvestmentCosts)
            investment.CalculateAll();
        else
            investment.ParseBitVector(Data->Investment);
        investment.Gebaeude = Gebaeude;
        investment.BerechneErgebnis();
        result.TavunInvestmentCosts = investment.InvestmentContainer;
    }

    result.Co2EquivalentHeating = primaryEnergy.Heizung / area * device.GetCo2Factor(Data->Config);
    result.Co2EquivalentHeatingByConsumption = result.Co2EquivalentHeating * byMain;
    // Each additional generator is charged with the energy of all additional generators.
    for (const CHeatingData& generator : Data->HeatingAdditional) {
        const double co2 = primaryEnergy.ZusatzHeizung / area * generator.GetCo2Factor(Data->Config);
        if (co2 == 0) continue;  // 0 times an infinite byAdditional would be NaN
        result.Co2EquivalentAdditionalHeating += co2;
        result.Co2EquivalentAdditionalHeatingByConsumption += co2 * byAdditional;
        result.Co2EquivalentAdditionalHeatingByMainConsumption += co2 * byMain;
    }
    return result;
}

}
