#pragma once

#include "calc/CGebaeude.h"
#include "calc/CalcService.h"

namespace Tavun::Bedarf::Berechnung {

using Anlage::EBrennstoff;
using Tavun::Bedarf::Gebaeude::CGebaeude;
using Tavun::Data::Gebauede::CGebaeudeData;

// Calculates the energy that a building demands: fill the request, then ask for the result.
//
// A run enters the factors between demand and consumption into its request. Whatever is missing there ends it with an
// error.
class CVorgang {
public:
    Given<CGebaeudeData> Data{CGebaeudeData()};
    Given<CGebaeude> Gebaeude;  // of the last run

    TavunCalcService::EnergyContainer BerechneErgebnis();

    // Of the main generator's fuel, once there is a building.
    double Heizwert() const;

    // These choose the plant of the building from the tables, as the request describes it. The run does so.
    void SetzeHeizung(bool Zentral, bool Zusatz, EBrennstoff BSZusatz, double AnteilZusatz, bool Solar);
    void SetzeWarmwasser(EWarmwasser WW, bool Zirkulation, bool Solarpuffer);
    void SetzeLueftungsanlage();

private:
    void SetzeHuelle();
};

}
