#pragma once

#include "calc/CGebaeude.h"
#include "calc/CalcService.h"

namespace Tavun::Bedarf::Berechnung {

using Anlage::EBrennstoff;
using Tavun::Bedarf::Gebaeude::CGebaeude;
using Tavun::Data::Gebauede::CGebaeudeData;

// Calculates the energy demand of a building: fill Data, then call BerechneErgebnis().
//
// BerechneErgebnis() also calibrates the DemandToConsumptionFactors in Data. It throws if Data lacks a record or a
// setting that it needs.
class CVorgang {
public:
    SharedRecord<CGebaeudeData> Data{CGebaeudeData()};
    SharedRecord<CGebaeude> Gebaeude;  // set by BerechneErgebnis()

    TavunCalcService::EnergyContainer BerechneErgebnis();

    // Heating value of the main generator's fuel, in kWh per unit of fuel. All fuels except gas and electricity count
    // as heating oil. Needs Gebaeude.
    double Heizwert() const;

    // Add heating, hot water and ventilation to the plant of Gebaeude, with characteristic values from the tables.
    // BerechneErgebnis() calls all three.
    void SetzeHeizung(bool Zentral, bool Zusatz, EBrennstoff BSZusatz, double AnteilZusatz, bool Solar);
    void SetzeWarmwasser(EWarmwasser WW, bool Zirkulation, bool Solarpuffer);
    void SetzeLueftungsanlage();

private:
    void SetzeHuelle();
};

}
