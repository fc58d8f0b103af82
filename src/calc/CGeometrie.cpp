#include "calc/CGeometrie.h"

#include <cmath>

#include "calc/CGebaeudeData.h"

// The suffix f of constants is intended: results depend on their being rounded to single precision.

namespace Tavun::Geometrie {

using enum EAusrichtung;

CGeometrie::CGeometrie(const Data::Gebauede::CGebaeudeData& data)
    : Grundflaeche(data.Building->BasicFloorArea), Geschosse(data.Building->StoreyCount),
      HatFlachdach(!data.Building->RoofAreaExists), HatBeheiztesDach(data.Building->RoofAreaIsHeated),
      HatBeheiztenKeller(data.Building->BasementIsHeated) {
    const int location = data.Building->LocationType;
    if (location >= 1 && location <= 3) Anbau = EAnbau(location - 1);
}

// A detached house has its eaves on the long sides, a terraced house on the short ones.
double CGeometrie::LaengeA() const {
    return std::sqrt(Grundflaeche * (Anbau == EAnbau::freistehend ? 4.0f / 3 : 0.75f));
}
double CGeometrie::LaengeB() const {
    return std::sqrt(Grundflaeche * (Anbau == EAnbau::freistehend ? 0.75f : 4.0f / 3));
}

double CGeometrie::LichteRaumHoehe() const { return GeschossHoehe - 0.2f; }
double CGeometrie::KorpusHoehe() const { return GeschossHoehe * Geschosse + 0.2f; }
double CGeometrie::DachHoehe() const { return HatFlachdach ? HoeheFlachdach : LaengeB() * 0.5; }

double CGeometrie::LaengeOrtgang() const {
    return HatFlachdach ? 0 : std::sqrt(CMath::SQR(LaengeB() * 0.5) + CMath::SQR(DachHoehe()));
}
double CGeometrie::LaengeOrtgangBeheizt() const {
    return HatBeheiztenGiebel() ? LaengeOrtgang() * (GeschossHoehe / DachHoehe()) : 0;
}
double CGeometrie::BreiteOGD() const {
    const double B = LaengeB();
    return HatBeheiztenGiebel() ? std::max(0.0, B * (GeschossHoehe / (-0.5 * B) + 1) - 0.1f) : B;
}

double CGeometrie::KorpusVolumen() const { return Grundflaeche * KorpusHoehe(); }
double CGeometrie::KellerVolumenBeheizt() const { return HatBeheiztenKeller ? GeschossHoeheKeller * Grundflaeche : 0; }
double CGeometrie::DachvolumenBeheizt() const {
    if (!HatBeheiztesDach) return 0;
    return LaengeA() * ((GeschossHoehe + 0.2f) * ((LaengeB() + BreiteOGD() - 0.2f) * 0.5));
}
double CGeometrie::VolumenBeheizt() const {
    return DachvolumenBeheizt() + KorpusVolumen() + KellerVolumenBeheizt() - Grundflaeche * 0.2f;
}
double CGeometrie::LuftVolumenBeheizt() const { return VolumenBeheizt() * 0.76; }
double CGeometrie::NutzflaecheEnEV() const { return VolumenBeheizt() * 0.32f; }

double CGeometrie::Huellflaeche() const {
    return Grundflaeche + (HuellflaecheAW(Keine) + (HuellflaecheDach(Keine) + HuellflaecheOGD()));
}
double CGeometrie::A_V() const { return Huellflaeche() / VolumenBeheizt(); }
double CGeometrie::Giebelflaeche() const { return HatFlachdach ? 0 : LaengeB() * LaengeB() * 0.5; }
double CGeometrie::HuellflaecheOGD() const { return BreiteOGD() * LaengeA(); }

bool CGeometrie::FreierGiebel(EAusrichtung A) const {
    return Anbau == EAnbau::freistehend || (Anbau == EAnbau::endhaus && A == West);
}

double CGeometrie::Waende(EAusrichtung A, double hoehe) const {
    switch (A) {
        case Keine: return hoehe * LaengeA() + hoehe * LaengeA() + Waende(Ost, hoehe) + Waende(West, hoehe);
        case Nord:
        case Sued: return hoehe * LaengeA();
        case Ost:
        case West: return FreierGiebel(A) ? hoehe * LaengeB() : 0;
    }
    return 0;
}

double CGeometrie::HuellflaecheAW(EAusrichtung A) const {
    return HuellflaecheAWKeller(A) + HuellflaecheAWKorpus(A) + HuellflaecheGiebel(A);
}
double CGeometrie::HuellflaecheAWKorpus(EAusrichtung A) const { return Waende(A, KorpusHoehe()); }
double CGeometrie::HuellflaecheAWKeller(EAusrichtung A) const {
    return HatBeheiztenKeller ? Waende(A, GeschossHoeheKeller) : 0;
}
// EAusrichtung::Keine counts both gables, even those of a terraced house that adjoin a neighbour.
double CGeometrie::HuellflaecheGiebel(EAusrichtung A) const {
    if (!HatBeheiztenGiebel()) return 0;
    const double gable = GeschossHoehe * (LaengeB() + BreiteOGD()) * 0.5;
    if (A == Keine) return 2 * gable;
    return (A == Ost || A == West) && FreierGiebel(A) ? gable : 0;
}

// Of a flat roof, only the edge counts.
double CGeometrie::HuellflaecheDach(EAusrichtung A) const {
    if (!HatFlachdach && !HatBeheiztesDach) return 0;
    const double slope = LaengeOrtgangBeheizt();
    switch (A) {
        case Nord:
        case Sued: return (HatFlachdach ? HoeheFlachdach : slope) * LaengeA();
        case Ost:
        case West: return HatFlachdach ? HoeheFlachdach * LaengeB() : 0;
        case Keine: break;
    }
    return HatFlachdach ? 2 * HoeheFlachdach * (LaengeA() + LaengeB()) : 2 * slope * LaengeA();
}

// Windows are assumed to have an eighth of the useful area, spread over the sides in proportion to their walls.
double CGeometrie::FensterflaecheAW(EAusrichtung A) const {
    const double all = NutzflaecheEnEV() * 0.125;
    return A == Keine ? all : all * HuellflaecheAW(A) / HuellflaecheAW(Keine);
}
double CGeometrie::FensterflaecheDach(EAusrichtung A) const {
    return HatBeheiztenGiebel() ? HuellflaecheDach(A) * 0.05f : 0;
}
double CGeometrie::NettoFensterflaeche(EAusrichtung A) const { return FensterflaecheAW(A) + FensterflaecheDach(A); }

double CGeometrie::NettoHuellflaecheAW(EAusrichtung A) const { return HuellflaecheAW(A) - FensterflaecheAW(A); }
double CGeometrie::NettoHuellflaecheDach(EAusrichtung A) const { return HuellflaecheDach(A) - FensterflaecheDach(A); }

}
