#pragma once

#include "calc/CTools.h"
#include "calc/Enumerations.h"

namespace Tavun::Bedarf::Anlage {

// What one area of a plant takes and gives, by useful area: losses, auxiliary energy, and heat that helps to warm the
// rooms, in kWh for each m² and year, and the energy that goes in for each kWh that comes out.
struct sProzessbereichsKennwerte {
    Tools::CTools::FloatTriple ftVerluste, ftHilfsenergie, ftGutschrift, ftAufwandszahl;

    double Verluste(double A) const;
    double Hilfsenergie(double A) const;
    double Gutschrift(double A) const;
    double Aufwandszahl(double A) const;
};

// A branch of a plant: from the generator to the rooms, the taps or the air, with its share of the demand. Heat demand
// in kWh and useful area in m² are those of the share.
struct CHeizsystem {
    sProzessbereichsKennwerte pkErzeuger, pkSpeicherung, pkVerteilung, pkUebergabe;
    double Anteil = 0;
    EBrennstoff Brennstoff = EBrennstoff::Keiner;

    double Endenergie(double Waermebedarf, double Nutzflaeche) const;
    double Hilfsenergie(double Nutzflaeche) const;
    double Gutschrift(double Nutzflaeche) const;
};

}
