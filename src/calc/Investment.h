#pragma once

#include "calc/CGebaeude.h"
#include "calc/CalcService.h"

namespace Tavun::Investment {

using Bedarf::Gebaeude::CGebaeude;
using Data::Gebauede::CGebaeudeData;

// Measures that can be priced, as the bits of a request.
enum EMassnahme : int {
    InsulationRoof = 0x1,
    InsulationOutsideWall = 0x2,
    InsulationBasement = 0x4,
    InsulationCeilling = 0x8,
    InsulationWindowDoubleGlazed = 0x10,
    InsulationWindowHeatAbsorbingDoubleGlazed = 0x20,
    HeatingCondensingBoiler = 0x40,  // a new generator of any kind
    HeatingSolarSupport = 0x80,
    DrinkingWaterSolarSupport = 0x100,
    VentilationHeatRejection = 0x200,
    InsulationWindowHeatAbsorbingTrippleGlazed = 0x400,
    WoodBurningStove = 0x800,
    HydraulicCompensation = 0x1000,
    PipeInsulation = 0x2000,
    NewEnergySource = 0x4000,  // the new generator burns something else than the old one
};

// What measures to a building cost: a price of the settings, mostly times an area of the simplified geometry.
class Investment {
public:
    explicit Investment(const Given<CGebaeudeData>& data) : Gebaeude(CGebaeude(data)), Data(data) {}

    int Massnahmen = 0;
    Given<CGebaeude> Gebaeude;
    Given<CGebaeudeData> Data;
    TavunCalcService::InvestmentContainer InvestmentContainer;

    void ParseBitVector(int bits) { Massnahmen |= bits; }
    void CalculateAll() { Massnahmen |= 0xFFF; }  // up to the stove

    // Prices the measures and returns their total. Of several windows, and of several solar supports, only one counts.
    double BerechneErgebnis();

    // One measure each, whether it is selected or not; the cost also goes into the container.
    double CalcInsulationRoof();
    double CalcInsulationOutsideWall();
    double CalcInsulationBasement();
    double CalcInsulationCeilling();
    double CalcInsulationWindowDoubleGlazed();
    double CalcInsulationWindowHeatAbsorbingDoubleGlazed();
    double CalcInsulationWindowHeatAbsorbingTrippleGlazed();
    double CalcMainHeatingDevice();
    double CalcHeatingSolarSupport();
    double CalcDrinkingWaterSolarSupport();
    double CalcVentilationHeatRejection();
    double CalcWoodBurningStove();
    double CalcHydraulicCompensation();
    double CalcPipeInsulation();

private:
    double Price(std::string_view key) const { return Data->Config.Number(key); }
    double SolarSupport(std::string_view key) const;
};

}
