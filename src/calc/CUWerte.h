#pragma once

#include <vector>

#include "calc/CGebaeudeData.h"
#include "calc/Enumerations.h"

namespace Tavun::UWerte {

using Bedarf::Gebaeude::EBauweise;
using Bedarf::Gebaeude::EFenstertyp;
using Bedarf::Gebaeude::EHuellflaechentyp;

// Typical thermal properties of an envelope, by year and kind of construction. U-values in W/(m²·K), thicknesses in m.
class CUWerte {
public:
    int Baujahr = 0;
    double LambdaDaemmung = 0.04;  // thermal conductivity of added insulation, in W/(m·K)

    int AltersklasseGeb() const;  // age class of the building, 1 (oldest) to 8

    // U-value of an element as built, or with added layers of insulation; 0 if the tables lack the construction.
    double UWert(EHuellflaechentyp T, EBauweise B) const;
    double UWert(EHuellflaechentyp T, EBauweise B, const std::vector<Data::Gebauede::CInsulationData>& Gedaemmt) const;

    static double Daemmstaerke(EHuellflaechentyp T);    // usual thickness of insulation
    static double TempKorrFaktor(EHuellflaechentyp T);  // 1 against outdoor air, less against soil or unheated space

    static double UWertFenster(EFenstertyp F);
    static double gWert(EFenstertyp F);  // solar energy transmittance, 0 to 1
    static double FaktorEffektiveKollektorFlaeche(EFenstertyp F);
};

}
