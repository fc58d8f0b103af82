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

// A rectangular standard house with a gabled roof of 45° or a flat one, made from the few facts of a request. Lengths
// in m, areas in m², volumes in m³.
//
// The facades, of length A, look north and south, the gables, of length B, east and west. A house at the end of a row
// is free to the west. Keine asks for all sides together.
class CGeometrie {
public:
    explicit CGeometrie(const Data::Gebauede::CGebaeudeData& data);

    double Grundflaeche;  // of one storey
    int Geschosse;
    EAnbau Anbau = EAnbau::freistehend;
    double GeschossHoehe = 2.7f;
    double GeschossHoeheKeller = 2.5;
    double HoeheFlachdach = 0.2f;  // of the edge of a flat roof
    bool HatFlachdach, HatBeheiztesDach, HatBeheiztenKeller;

    double LaengeA() const;
    double LaengeB() const;
    double LichteRaumHoehe() const;
    double KorpusHoehe() const;  // of all full storeys
    double KellerHoehe() const { return GeschossHoeheKeller; }
    double DachHoehe() const;
    double LaengeOrtgang() const;  // the slope of a gable
    double LaengeOrtgangBeheizt() const;
    double BreiteOGD() const;  // of the top-floor ceiling

    bool KellerInHuellflaeche() const { return HatBeheiztenKeller; }
    bool HatBeheiztenGiebel() const { return !HatFlachdach && HatBeheiztesDach; }

    double KorpusVolumen() const;
    double KellerVolumenBeheizt() const;
    double DachvolumenBeheizt() const;
    double VolumenBeheizt() const;
    double LuftVolumenBeheizt() const;
    double NutzflaecheEnEV() const;  // the useful area, to which all specific values refer

    double Huellflaeche() const;
    double A_V() const;  // envelope for each m³
    double Giebelflaeche() const;
    double HuellflaecheBoden() const { return Grundflaeche; }
    double HuellflaecheOGD() const;
    double HuellflaecheAW(EAusrichtung A) const;  // outside walls: those of the storeys, the cellar and the gables
    double HuellflaecheAWKorpus(EAusrichtung A) const;
    double HuellflaecheAWKeller(EAusrichtung A) const;
    double HuellflaecheGiebel(EAusrichtung A) const;
    double HuellflaecheDach(EAusrichtung A) const;

    double FensterflaecheAW(EAusrichtung A) const;
    double FensterflaecheDach(EAusrichtung A) const;
    double NettoFensterflaeche(EAusrichtung A = EAusrichtung::Keine) const;

    // Without windows.
    double NettoHuellflaecheAW(EAusrichtung A = EAusrichtung::Keine) const;
    double NettoHuellflaecheDach(EAusrichtung A = EAusrichtung::Keine) const;
    double NettoHuellflaecheBoden() const { return HuellflaecheBoden(); }
    double NettoHuellflaecheOGD() const { return HuellflaecheOGD(); }

private:
    bool FreierGiebel(EAusrichtung A) const;
    double Waende(EAusrichtung A, double hoehe) const;
};

}
