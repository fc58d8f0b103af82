#pragma once

#include "calc/CGebaeude.h"
#include "calc/CalcService.h"

namespace Tavun::Investment {

using Bedarf::Gebaeude::CGebaeude;
using Data::Gebauede::CGebaeudeData;

// Measures that can be priced, as bits that can be combined.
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
    NewEnergySource = 0x4000,  // the new generator has another energy source than the old one
};

// Calculates what measures to a building cost: prices from Config, most of them multiplied by an area of CGeometrie.
class Investment {
public:
    explicit Investment(const SharedRecord<CGebaeudeData>& data) : Gebaeude(CGebaeude(data)), Data(data) {}

    int Massnahmen = 0;
    SharedRecord<CGebaeude> Gebaeude;
    SharedRecord<CGebaeudeData> Data;
    TavunCalcService::InvestmentContainer InvestmentContainer;

    void ParseBitVector(int bits) { Massnahmen |= bits; }
    void CalculateAll() { Massnahmen |= 0xFFF; }  // all up to WoodBurningStove

    // Prices the selected measures and returns the total, in which only one window type and one solar support count.
    double BerechneErgebnis();

    // Each function prices one measure, selected or not, and stores the result in InvestmentContainer too.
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
