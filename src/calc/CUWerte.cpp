#include "calc/CUWerte.h"

#include <algorithm>

#include "engine/base/EnumTable.h"

namespace Tavun::UWerte {

namespace {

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
    return int(std::ranges::lower_bound(AltersklassenGeb, Baujahr) - AltersklassenGeb.begin()) + 1;
}

double CUWerte::UWert(EHuellflaechentyp T, EBauweise B) const {
    for (const TTypologie& row : Typologie)
        if (row.Typ == T && row.Bauweise == B) return row.UWert[std::size_t(AltersklasseGeb() - 1)];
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
