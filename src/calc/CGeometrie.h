#pragma once

#include "calc/Enumerations.h"

namespace Tavun::Data::Gebauede {
struct CGebaeudeData;
}

namespace Tavun::Geometrie {

enum class EAnbau { freistehend, endhaus, mittelhaus };

struct CMath {
    static double SQR(double A) { return A * A; }
};

// Simplified geometry of a house, derived from a request: a rectangle with a flat roof or a gable roof of 45°. Lengths
// are in m, areas in m², volumes in m³.
//
// The eaves walls, of length A, face north and south, the gable walls, of length B, east and west. An end-of-terrace
// house has its free gable in the west. EAusrichtung::Keine stands for the sum of all sides.
class CGeometrie {
public:
    explicit CGeometrie(const Data::Gebauede::CGebaeudeData& data);

    double Grundflaeche;  // of one storey
    int Geschosse;
    EAnbau Anbau = EAnbau::freistehend;
    double GeschossHoehe = 2.7f;
    double GeschossHoeheKeller = 2.5;
    double HoeheFlachdach = 0.2f;  // height of the edge around a flat roof
    bool HatFlachdach, HatBeheiztesDach, HatBeheiztenKeller;

    double LaengeA() const;
    double LaengeB() const;
    double LichteRaumHoehe() const;
    double KorpusHoehe() const;  // of all full storeys
    double KellerHoehe() const { return GeschossHoeheKeller; }
    double DachHoehe() const;
    double LaengeOrtgang() const;  // from the eaves to the ridge, along the slope
    double LaengeOrtgangBeheizt() const;
    double BreiteOGD() const;  // of the top-floor ceiling

    bool KellerInHuellflaeche() const { return HatBeheiztenKeller; }
    bool HatBeheiztenGiebel() const { return !HatFlachdach && HatBeheiztesDach; }

    double KorpusVolumen() const;
    double KellerVolumenBeheizt() const;
    double DachvolumenBeheizt() const;
    double VolumenBeheizt() const;
    double LuftVolumenBeheizt() const;
    double NutzflaecheEnEV() const;  // useful area, to which specific demands refer

    double Huellflaeche() const;
    double A_V() const;  // envelope area per m³ of heated volume
    double Giebelflaeche() const;
    double HuellflaecheBoden() const { return Grundflaeche; }
    double HuellflaecheOGD() const;
    double HuellflaecheAW(EAusrichtung A) const;  // outside walls of storeys, heated cellar and heated gables
    double HuellflaecheAWKorpus(EAusrichtung A) const;
    double HuellflaecheAWKeller(EAusrichtung A) const;
    double HuellflaecheGiebel(EAusrichtung A) const;
    double HuellflaecheDach(EAusrichtung A) const;

    double FensterflaecheAW(EAusrichtung A) const;
    double FensterflaecheDach(EAusrichtung A) const;
    double NettoFensterflaeche(EAusrichtung A = EAusrichtung::Keine) const;

    // Envelope areas without windows.
    double NettoHuellflaecheAW(EAusrichtung A = EAusrichtung::Keine) const;
    double NettoHuellflaecheDach(EAusrichtung A = EAusrichtung::Keine) const;
    double NettoHuellflaecheBoden() const { return HuellflaecheBoden(); }
    double NettoHuellflaecheOGD() const { return HuellflaecheOGD(); }

private:
    bool FreierGiebel(EAusrichtung A) const;
    double Waende(EAusrichtung A, double hoehe) const;
};

}
