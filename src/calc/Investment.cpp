#include "calc/Investment.h"

namespace Tavun::Investment {

double Investment::CalcInsulationRoof() {
    return InvestmentContainer.InsulationRoof =
               Price("PriceInsulationRoofQm") * Gebaeude->Geometrie->NettoHuellflaecheDach();
}
double Investment::CalcInsulationOutsideWall() {
    return InvestmentContainer.InsulationOutsideWall =
               Price("PriceInsulationOutsideWallQm") * Gebaeude->Geometrie->NettoHuellflaecheAW();
}
double Investment::CalcInsulationBasement() {
    return InvestmentContainer.InsulationBasement =
               Price("PriceInsulationBasementQm") * Gebaeude->Geometrie->Grundflaeche;
}
double Investment::CalcInsulationCeilling() {
    return InvestmentContainer.InsulationCeilling =
               Price("PriceInsulationCeillingQm") * Gebaeude->Geometrie->Grundflaeche;
}

double Investment::CalcInsulationWindowDoubleGlazed() {
    return InvestmentContainer.InsulationWindowDoubleGlazed =
               Price("PriceInsulationWindowDoubleGlazedQm") * Gebaeude->Geometrie->NettoFensterflaeche();
}
double Investment::CalcInsulationWindowHeatAbsorbingDoubleGlazed() {
    return InvestmentContainer.InsulationWindowHeatAbsorbingDoubleGlazed =
               Price("PriceInsulationWindowHeatAbsorbingDoubleGlazedQm") * Gebaeude->Geometrie->NettoFensterflaeche();
}
double Investment::CalcInsulationWindowHeatAbsorbingTrippleGlazed() {
    return InvestmentContainer.InsulationWindowHeatAbsorbingTrippleGlazed =
               Price("PriceInsulationWindowHeatAbsorbingTrippleGlazedQm") * Gebaeude->Geometrie->NettoFensterflaeche();
}

double Investment::CalcVentilationHeatRejection() {
    const auto& geometry = *Gebaeude->Geometrie;
    return InvestmentContainer.VentilationHeatRejection =
               Price("PriceVentilationHeatRejectionQm") * geometry.Grundflaeche * geometry.Geschosse;
}
double Investment::CalcWoodBurningStove() {
    return InvestmentContainer.WoodBurningStove = Price("PriceWoodBurningStove");
}
double Investment::CalcHydraulicCompensation() {
    return InvestmentContainer.HydraulicCompensation =
               Price("PriceHydraulicCompensationQm") * Gebaeude->Data->Building->HeatedFloorArea;
}
double Investment::CalcPipeInsulation() { return InvestmentContainer.PipeInsulation = Price("PricePipeInsulation"); }

double Investment::CalcMainHeatingDevice() {
    using enum Data::Gebauede::CHeatingData::SourceType;
    // Price of a new generator, and the surcharge for a change of the energy source. Electricity stands for heat pumps,
    // whose price depends on the heat source.
    static constexpr struct {
        Data::Gebauede::CHeatingData::SourceType Source, HeatSource;
        std::string_view Price, Change;
    } GENERATORS[] = {
        {Oil, None, "PriceHeatingCondensingBoiler", "PriceHeatingCondensingBoilerToOil"},
        {Gas, None, "PriceNewHeatingGas", "PriceNewHeatingGasSwitch"},
        {Electricity, GroundSoil, "PriceNewHeatingHeatpipeSoil", "PriceNewHeatingHeatpipeSoilSwitch"},
        {Electricity, GroundWater, "PriceNewHeatingHeatpipeWater", "PriceNewHeatingHeatpipeWaterSwitch"},
        {Electricity, AtmosphericAir, "PriceNewHeatingHeatpipeAir", "PriceNewHeatingHeatpipeAirSwitch"},
        {WoodPellets, None, "PriceNewHeatingWoodPellets", "PriceNewHeatingWoodPelletsSwitch"},
    };
    const auto& device = *this->Data->HeatingDevice;
    double cost = 0;
    for (const auto& generator : GENERATORS)
        if (device.Source == generator.Source &&
            (generator.HeatSource == None || device.HeatSource == generator.HeatSource))
            cost = Price(generator.Price) + (Massnahmen & NewEnergySource ? Price(generator.Change) : 0);
    return InvestmentContainer.HeatingMainDevice = cost;
}

// The price covers up to SolarSupportFlatMaxQm of useful area. Each further m² costs SolarSupportFlatFactor times as
// much as the average m² below this limit.
double Investment::SolarSupport(std::string_view key) const {
    const double price = Data->Config.Exactly<double>(key),
                 most = Data->Config.Exactly<double>("SolarSupportFlatMaxQm");
    const double area = Gebaeude->Geometrie->NutzflaecheEnEV();
    return most < area ? price + price / most * Price("SolarSupportFlatFactor") * (area - most) : price;
}
double Investment::CalcHeatingSolarSupport() {
    return InvestmentContainer.HeatingSolarSupport = SolarSupport("PriceHeatingSolarSupport");
}
double Investment::CalcDrinkingWaterSolarSupport() {
    return InvestmentContainer.DrinkingWaterSolarSupport = SolarSupport("PriceDrinkingWaterSolarSupport");
}

double Investment::BerechneErgebnis() {
    auto& result = InvestmentContainer;
    const std::pair<double&, std::string_view> prices[] = {
        {result.SolarSupportFlatMaxSqm, "SolarSupportFlatMaxQm"},
        {result.SolarSupportFlatFactor, "SolarSupportFlatFactor"},
        {result.HeatingCondensingBoilerChange, "PriceHeatingCondensingBoilerToOil"},
        {result.HeatingCondensingBoilerDevice, "PriceHeatingCondensingBoiler"},
        {result.InsulationBasementSqm, "PriceInsulationBasementQm"},
        {result.InsulationCeillingSqm, "PriceInsulationCeillingQm"},
        {result.InsulationOutsideWallSqm, "PriceInsulationOutsideWallQm"},
        {result.InsulationRoofSqm, "PriceInsulationRoofQm"},
        {result.InsulationWindowDoubleGlazedSqm, "PriceInsulationWindowDoubleGlazedQm"},
        {result.InsulationWindowHeatAbsorbingDoubleGlazedSqm, "PriceInsulationWindowHeatAbsorbingDoubleGlazedQm"},
        {result.InsulationWindowHeatAbsorbingTrippleGlazedSqm, "PriceInsulationWindowHeatAbsorbingTrippleGlazedQm"},
        {result.VentilationHeatRejectionSqm, "PriceVentilationHeatRejectionQm"},
        {result.HydraulicCompensationSqm, "PriceHydraulicCompensationQm"},
        {result.PipeInsulation, "PricePipeInsulation"},
    };
    for (const auto& [field, key] : prices) field = Data->Config.Exactly<double>(key);

    double total = 0;
    if (Massnahmen & InsulationRoof) total += CalcInsulationRoof();
    if (Massnahmen & InsulationOutsideWall) total += CalcInsulationOutsideWall();
    if (Massnahmen & InsulationBasement) total += CalcInsulationBasement();
    if (Massnahmen & InsulationCeilling) total += CalcInsulationCeilling();

    // Each selected window type gets its price, but only the best one counts in the total.
    double windows = 0;
    if (Massnahmen & InsulationWindowDoubleGlazed) windows = CalcInsulationWindowDoubleGlazed();
    if (Massnahmen & InsulationWindowHeatAbsorbingDoubleGlazed)
        windows = CalcInsulationWindowHeatAbsorbingDoubleGlazed();
    if (Massnahmen & InsulationWindowHeatAbsorbingTrippleGlazed)
        windows = CalcInsulationWindowHeatAbsorbingTrippleGlazed();
    total += windows;

    if (Massnahmen & HeatingCondensingBoiler) total += CalcMainHeatingDevice();
    if (Massnahmen & HeatingSolarSupport)
        total += CalcHeatingSolarSupport();
    else if (Massnahmen & DrinkingWaterSolarSupport)
        total += CalcDrinkingWaterSolarSupport();
    if (Massnahmen & VentilationHeatRejection) total += CalcVentilationHeatRejection();
    if (Massnahmen & WoodBurningStove) total += CalcWoodBurningStove();
    if (Massnahmen & HydraulicCompensation) total += CalcHydraulicCompensation();
    if (Massnahmen & PipeInsulation) total += CalcPipeInsulation();
    return result.TotalInvestmentCosts = total;
}

}
