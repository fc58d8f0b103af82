#pragma once

#include <vector>

#include "calc/CGebaeudeData.h"
#include "calc/Enumerations.h"

namespace Tavun::UWerte {

using Bedarf::Gebaeude::EBauweise;
using Bedarf::Gebaeude::EFenstertyp;
using Bedarf::Gebaeude::EHuellflaechentyp;

// Thermal values of an envelope of which only the building's year and the kind of construction are known. U-values are
// in W/(m²·K), thicknesses in m.
class CUWerte {
public:
    int Baujahr = 0;
    double LambdaDaemmung = 0.04;  // of added insulation, in W/(m·K)

    int AltersklasseGeb() const;  // 1 to 8

    // As built, and with layers of insulation on it; 0 for a construction that there is not.
    double UWert(EHuellflaechentyp T, EBauweise B) const;
    double UWert(EHuellflaechentyp T, EBauweise B, const std::vector<Data::Gebauede::CInsulationData>& Gedaemmt) const;

    static double Daemmstaerke(EHuellflaechentyp T);    // usual insulation
    static double TempKorrFaktor(EHuellflaechentyp T);  // how much of the outside cold is behind it

    static double UWertFenster(EFenstertyp F);
    static double gWert(EFenstertyp F);  // the share of the sun's energy that comes in
    static double FaktorEffektiveKollektorFlaeche(EFenstertyp F);
};

}
