#pragma once

#include <iosfwd>

#include "calc/CGebaeudeData.h"
#include "energy/Energiehaus.h"

// Converts a house of the energy check into a request for the energy calculation.
namespace TavunCalc {

using Tavun::Data::Gebauede::CGebaeudeData;
using Tavun::Data::Gebauede::CHeatingData;

CGebaeudeData Request(const Energiehaus& house);
CHeatingData::SourceType GetSourceType(eBrennstoff fuel);
CHeatingData::StateType GetStateType(eBrennstoff fuel);

// For developers: calculates demand and consumption, and prints every value of the demand.
void Calc(const Energiehaus& house, std::ostream& out);

}
