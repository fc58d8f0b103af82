#include "calc/CHeizsystem.h"

namespace Tavun::Bedarf::Anlage {

using Tools::CTools;

double sProzessbereichsKennwerte::Verluste(double A) const {
    return CTools::InterpoliereNachNutzflaeche(A, ftVerluste);
}
double sProzessbereichsKennwerte::Hilfsenergie(double A) const {
    return CTools::InterpoliereNachNutzflaeche(A, ftHilfsenergie);
}
double sProzessbereichsKennwerte::Gutschrift(double A) const {
    return CTools::InterpoliereNachNutzflaeche(A, ftGutschrift);
}
double sProzessbereichsKennwerte::Aufwandszahl(double A) const {
    return CTools::InterpoliereNachNutzflaeche(A, ftAufwandszahl);
}

// The generator's own losses are part of its expenditure factor.
double CHeizsystem::Endenergie(double Waermebedarf, double Nutzflaeche) const {
    const double A = Nutzflaeche;
    return pkErzeuger.Aufwandszahl(A) *
           (Waermebedarf + pkUebergabe.Verluste(A) * A + pkVerteilung.Verluste(A) * A + pkSpeicherung.Verluste(A) * A);
}
double CHeizsystem::Hilfsenergie(double Nutzflaeche) const {
    const double A = Nutzflaeche;
    return pkUebergabe.Hilfsenergie(A) * A + pkVerteilung.Hilfsenergie(A) * A + pkSpeicherung.Hilfsenergie(A) * A +
           pkErzeuger.Hilfsenergie(A) * A;
}
double CHeizsystem::Gutschrift(double Nutzflaeche) const {
    const double A = Nutzflaeche;
    return pkUebergabe.Gutschrift(A) * A + pkVerteilung.Gutschrift(A) * A + pkSpeicherung.Gutschrift(A) * A +
           pkErzeuger.Gutschrift(A) * A;
}

}
