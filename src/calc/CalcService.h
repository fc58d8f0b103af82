#pragma once

#include <optional>
#include <string>

// Results of the energy calculation, as flat structs that a web service can serialise. Energy demands are in kWh, and
// CO2 equivalents in kg, per m² of useful area and year; areas are in m².
namespace TavunCalcService {

// The costs of measures, and the unit prices from which they are calculated.
struct InvestmentContainer {
    double InsulationRoof = 0, InsulationRoofSqm = 0;
    double InsulationOutsideWall = 0, InsulationOutsideWallSqm = 0;
    double InsulationBasement = 0, InsulationBasementSqm = 0;
    double InsulationCeilling = 0, InsulationCeillingSqm = 0;
    double InsulationWindowDoubleGlazed = 0, InsulationWindowDoubleGlazedSqm = 0;
    double InsulationWindowHeatAbsorbingDoubleGlazed = 0, InsulationWindowHeatAbsorbingDoubleGlazedSqm = 0;
    double InsulationWindowHeatAbsorbingTrippleGlazed = 0, InsulationWindowHeatAbsorbingTrippleGlazedSqm = 0;
    double HeatingMainDevice = 0, HeatingCondensingBoilerDevice = 0, HeatingCondensingBoilerChange = 0;
    double HeatingSolarSupport = 0;
    double HydraulicCompensation = 0, HydraulicCompensationSqm = 0;
    double PipeInsulation = 0;  // the price, even if the measure is not selected
    double SolarSupportFlatFactor = 0, SolarSupportFlatMaxSqm = 0;
    double DrinkingWaterSolarSupport = 0;
    double TotalInvestmentCosts = 0;
    double VentilationHeatRejection = 0, VentilationHeatRejectionSqm = 0;
    double WoodBurningStove = 0;
};

// The energy demand of a building. Values named ByConsumption or ByMainConsumption are calibrated with the measured
// consumption; those named Volume are quantities of fuel per year.
struct EnergyContainer {
    double UseableFloorArea = 0;
    double UltimateEnergyDemand = 0;
    double UltimateEnergyDemandByConsumption = 0;
    double UltimateEnergyDemandHeating = 0;
    double UltimateEnergyDemandHeatingByConsumption = 0;
    double Co2EquivalentHeating = 0;
    double Co2EquivalentHeatingByConsumption = 0;
    double UltimateEnergyVolumeHeating = 0;
    double UltimateEnergyVolumeHeatingByConsumption = 0;
    double UltimateEnergyDemandSolarHeating = 0;
    double UltimateEnergyDemandSolarHeatingByMainConsumption = 0;
    double UltimateEnergyDemandAdditionalHeating = 0;
    double UltimateEnergyDemandAdditionalHeatingByConsumption = 0;
    double UltimateEnergyDemandAdditionalHeatingByMainConsumption = 0;
    double Co2EquivalentAdditionalHeating = 0;
    double Co2EquivalentAdditionalHeatingByConsumption = 0;
    double Co2EquivalentAdditionalHeatingByMainConsumption = 0;
    double UltimateEnergyVolumeAdditionalHeating = 0;
    double UltimateEnergyVolumeAdditionalHeatingByConsumption = 0;
    double UltimateEnergyVolumeAdditionalHeatingByMainConsumption = 0;
    double PrimaryEnergyDemand = 0;
    double ConsumptionFactor = 0;
    double PrimaryConsumptionFactor = 0;
    double AdditionalConsumptionFactor = 0;
    double DemandEnhancement = 0;  // change against CDataBuilding::DraftDemand, in percent
    double ExteriorWallArea = 0;
    double RoofArea = 0;
    double TopFloorCeilingArea = 0;
    double BottomFloorCeilingArea = 0;
    double WindowArea = 0;
    std::optional<InvestmentContainer> TavunInvestmentCosts;  // only if the request selects measures
    double BuildingHeatingDemand = 0;                         // of the whole building, in Wh per year
    double BuildingHotWaterDemand = 0;                        // of the whole building, in Wh per year
};

// The measured consumption of a building, for callers that report it. The energy calculation does not fill it.
struct ConsumptionContainer {
    double Consumption = 0, ConsumptionLitre = 0, ConsumptionPerSqm = 0;
    double ConsumptionHeating = 0, ConsumptionHeatingPerSqm = 0;
    double ConsumptionMain = 0, ConsumptionMainPerSqm = 0;
    double ConsumptionAdditional = 0, ConsumptionAdditionalPerSqm = 0, ConsumptionAdditionalVol = 0;
    double ConsumptionHotWater = 0, ConsumptionHotWaterPerSqm = 0;
    double NominalPower = 0, UseableFloorArea = 0;
    std::string WeatherStation;
    double KF = 0;
};

// A building and its variant, as a client posts them to the web service.
struct PostData {
    std::string JsonBuildiung, JsonVariant;
};
// What the web service answers to a request to send a mail.
struct MailAnswer {
    bool Success = false;
    std::string ErrorMessage;
};

}
