#pragma once

#include "calc/CTools.h"
#include "calc/Enumerations.h"

namespace Tavun::Bedarf::Anlage {

// Characteristic values of one part of a plant, by useful area. Heat losses, auxiliary energy and heat credit (losses
// that warm the rooms) are in kWh per m² and year, the expenditure factor is energy input per output.
struct sProzessbereichsKennwerte {
    Tools::CTools::FloatTriple ftVerluste, ftHilfsenergie, ftGutschrift, ftAufwandszahl;

    double Verluste(double A) const;
    double Hilfsenergie(double A) const;
    double Gutschrift(double A) const;
    double Aufwandszahl(double A) const;
};

// A branch of a plant, from the generator to the rooms or taps. It covers a share of the heat demand; its functions
// take the heat demand in kWh and the useful area in m² of that share alone.
struct CHeizsystem {
    sProzessbereichsKennwerte pkErzeuger, pkSpeicherung, pkVerteilung, pkUebergabe;
    double Anteil = 0;
    EBrennstoff Brennstoff = EBrennstoff::Keiner;

    double Endenergie(double Waermebedarf, double Nutzflaeche) const;
    double Hilfsenergie(double Nutzflaeche) const;
    double Gutschrift(double Nutzflaeche) const;
};

}
