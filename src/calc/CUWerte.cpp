#include "calc/CUWerte.h"

#include <algorithm>
#include <iterator>

#include "engine/base/EnumTable.h"

namespace Tavun::UWerte {

namespace {

using enum EHuellflaechentyp;
using enum EBauweise;

struct TTypologie {
    EHuellflaechentyp Typ;
    EBauweise Bauweise;
    double UWert[8];
};

// Last years of construction of age classes 1 to 7; class 8 has no end.
constexpr int ALTERSKLASSEN[] = {1918, 1948, 1957, 1968, 1978, 1983, 1994};

// clang-format off
constexpr TTypologie TYPOLOGIE[] = {
    {Dach,  massiv, {2.1, 2.1, 2.1, 2.1, 0.6, 0.5, 0.4, 0.3}},
    {Dach,  Holz,   {2.6, 1.4, 1.4, 1.4, 0.8, 0.5, 0.4, 0.3}},
    {OGD,   massiv, {2.1, 2.1, 2.1, 2.1, 0.6, 0.5, 0.4, 0.3}},
    {OGD,   Holz,   {1.0, 0.8, 0.8, 0.8, 0.6, 0.4, 0.3, 0.3}},
    {Wand,  massiv, {1.7, 1.7, 1.4, 1.4, 1.0, 0.8, 0.6, 0.5}},
    {Wand,  Holz,   {2.0, 2.0, 1.4, 1.4, 0.6, 0.5, 0.4, 0.4}},
    {Boden, massiv, {1.2, 1.2, 1.5, 1.0, 1.0, 0.8, 0.6, 0.6}},
    {Boden, Holz,   {1.0, 0.8, 0.8, 0.8, 0.6, 0.6, 0.4, 0.4}},
};
// clang-format on

struct Element {
    double Daemmstaerke, TempKorrFaktor;
};
constexpr EnumTable<EHuellflaechentyp, Element> ELEMENTE({{0, 1}, {0.2, 1}, {0.2, 0.8f}, {0.14, 1}, {0.1, 0.65f}});
struct Fenster {
    double UWert, gWert;
};
constexpr EnumTable<EFenstertyp, Fenster> FENSTER(
    {{5.2f, 0.6f}, {5.2f, 0.87f}, {2.5, 0.65f}, {1.4f, 0.6f}, {0.9f, 0.5}});

}

int CUWerte::AltersklasseGeb() const {
    return int(std::ranges::lower_bound(ALTERSKLASSEN, Baujahr) - std::begin(ALTERSKLASSEN)) + 1;
}

double CUWerte::UWert(EHuellflaechentyp T, EBauweise B) const {
    for (const TTypologie& row : TYPOLOGIE)
        if (row.Typ == T && row.Bauweise == B) return row.UWert[AltersklasseGeb() - 1];
    return 0;
}

double CUWerte::UWert(EHuellflaechentyp T, EBauweise B,
                      const std::vector<Data::Gebauede::CInsulationData>& Gedaemmt) const {
    double resistance = 0;
    for (const auto& layer : Gedaemmt) {
        if (layer.Type <= 0) continue;
        const double usual = layer.Type == 1 ? 0.5 : layer.Type == 3 ? 1.33 : 1.0;
        const double thickness = layer.Thickness > 0 ? layer.Thickness : usual * Daemmstaerke(T);
        resistance += thickness / LambdaDaemmung;
    }
    return 1 / (1 / UWert(T, B) + resistance);
}

double CUWerte::Daemmstaerke(EHuellflaechentyp T) { return ELEMENTE[T].Daemmstaerke; }
double CUWerte::TempKorrFaktor(EHuellflaechentyp T) { return ELEMENTE[T].TempKorrFaktor; }

double CUWerte::UWertFenster(EFenstertyp F) { return FENSTER[F].UWert; }
double CUWerte::gWert(EFenstertyp F) { return FENSTER[F].gWert; }
// The solar energy transmittance, reduced by frame, shading and angle of incidence.
double CUWerte::FaktorEffektiveKollektorFlaeche(EFenstertyp F) { return gWert(F) * 0.22950001555681254; }

}
