#pragma once

#include "calc/VerbrauchVorgang.h"
#include "energy/Energiehaus.h"

// The house as the energy calculation asks for it.
namespace TavunCalc {

using Tavun::Data::Gebauede::CGebaeudeData;
using Tavun::Data::Gebauede::CHeatingData;

CGebaeudeData Request(const Energiehaus& house);
CHeatingData::SourceType GetSourceType(eBrennstoff fuel);
CHeatingData::StateType GetStateType(eBrennstoff fuel);

// For developers: calculates demand and consumption, and writes every value of the demand to the developer log. The
// service knows the climate of a period.
void Calc(const Energiehaus& house, Tavun::Verbrauch::Berechnung::KlimaDienst service);

}
