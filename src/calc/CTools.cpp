#include "calc/CTools.h"

namespace Tavun::Tools {

double CTools::InterpoliereNachNutzflaeche(double Nutzflaeche, const FloatTriple& Values) {
    const auto& [v1, v2, v3] = Values;
    if (Nutzflaeche <= 150) return v1;
    if (Nutzflaeche >= 2500) return v3;
    if (Nutzflaeche <= 500) return v1 + (Nutzflaeche - 150) * (v2 - v1) / 350;
    return v2 + (Nutzflaeche - 500) * (v3 - v2) / 2000;
}

double CTools::Interpoliere(double X0, double X1, double X2, double Y1, double Y2) {
    return Y1 + (X0 - X1) * (X2 == X1 ? 0 : (Y2 - Y1) / (X2 - X1));
}

}
