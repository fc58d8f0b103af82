#pragma once

#include <array>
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

    // The tables, which can be changed before a calculation: the last years of construction of age classes 1 to 7, and
    // the U-values of elements as built, for age classes 1 to 8.
    struct TTypologie {
        EHuellflaechentyp Typ;
        EBauweise Bauweise;
        std::array<double, 8> UWert;
    };
    std::array<int, 7> AltersklassenGeb{1918, 1948, 1957, 1968, 1978, 1983, 1994};
    // clang-format off
    std::array<TTypologie, 8> Typologie{{
        {EHuellflaechentyp::Dach,  EBauweise::massiv, {2.1, 2.1, 2.1, 2.1, 0.6, 0.5, 0.4, 0.3}},
        {EHuellflaechentyp::Dach,  EBauweise::Holz,   {2.6, 1.4, 1.4, 1.4, 0.8, 0.5, 0.4, 0.3}},
        {EHuellflaechentyp::OGD,   EBauweise::massiv, {2.1, 2.1, 2.1, 2.1, 0.6, 0.5, 0.4, 0.3}},
        {EHuellflaechentyp::OGD,   EBauweise::Holz,   {1.0, 0.8, 0.8, 0.8, 0.6, 0.4, 0.3, 0.3}},
        {EHuellflaechentyp::Wand,  EBauweise::massiv, {1.7, 1.7, 1.4, 1.4, 1.0, 0.8, 0.6, 0.5}},
        {EHuellflaechentyp::Wand,  EBauweise::Holz,   {2.0, 2.0, 1.4, 1.4, 0.6, 0.5, 0.4, 0.4}},
        {EHuellflaechentyp::Boden, EBauweise::massiv, {1.2, 1.2, 1.5, 1.0, 1.0, 0.8, 0.6, 0.6}},
        {EHuellflaechentyp::Boden, EBauweise::Holz,   {1.0, 0.8, 0.8, 0.8, 0.6, 0.6, 0.4, 0.4}},
    }};
    // clang-format on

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
