#include "calc/CGebaeude.h"

// The suffix f of constants is intended: results depend on their being rounded to single precision.

namespace Tavun::Bedarf::Gebaeude {

namespace {

// Efficiency class from 1 to 9. The limits are in primary energy, which is energy * primaryFactor.
int Rating(double energy, double primaryFactor) {
    int rating = 1;
    for (const double most : {80, 110, 150, 200, 250, 300, 350, 400}) {
        if (energy <= most / primaryFactor) break;
        ++rating;
    }
    return rating;
}

}

CGebaeude::CGebaeude(const SharedRecord<CGebaeudeData>& data)
    : Data(data), Geometrie(data->Building->Geometrie), Anlagen(data) {}

double CGebaeude::SpezifTransmissionsVerluste(EHuellflaechentyp T) const {
    using enum EHuellflaechentyp;
    double area = 0, windows = 0;
    switch (T) {
        case Keiner:
            return SpezifTransmissionsVerluste(Dach) + SpezifTransmissionsVerluste(OGD) +
                   SpezifTransmissionsVerluste(Wand) + SpezifTransmissionsVerluste(Boden);
        case Dach:
            area = Geometrie->NettoHuellflaecheDach();
            windows = Geometrie->FensterflaecheDach(EAusrichtung::Keine);
            break;
        case OGD: area = Geometrie->NettoHuellflaecheOGD(); break;
        case Wand:
            area = Geometrie->NettoHuellflaecheAW();
            windows = Geometrie->FensterflaecheAW(EAusrichtung::Keine);
            break;
        case Boden: area = Geometrie->NettoHuellflaecheBoden(); break;
    }
    // Flat-rate surcharge for thermal bridges, in W/(m²·K).
    const double joints = 0.05f;
    const double U = UWerte.UWert(T, Bauweisen[T], Gedaemmt[T]);
    return joints * area + UWerte.TempKorrFaktor(T) * (area * U) +
           (joints * windows + windows * UWerte.UWertFenster(Fenstertyp));
}

double CGebaeude::TransmissionsVerluste() const {
    return SpezifTransmissionsVerluste(EHuellflaechentyp::Keiner) * 24 * Klima.Gradtage;
}
double CGebaeude::Luftwechselrate() const { return Data->Building->HasVentilationHeatRecovery ? 0.6 : 0.7; }
double CGebaeude::SpezifLueftungsVerluste() const { return Luftwechselrate() * Geometrie->LuftVolumenBeheizt() * 0.34; }
double CGebaeude::LueftungsVerluste() const { return SpezifLueftungsVerluste() * 24 * Klima.Gradtage; }
double CGebaeude::Verluste() const { return LueftungsVerluste() + TransmissionsVerluste(); }

double CGebaeude::SpezifSolareGewinne(EAusrichtung A) const {
    using enum EAusrichtung;
    if (A == Keine)
        return SpezifSolareGewinne(Nord) + SpezifSolareGewinne(Ost) + SpezifSolareGewinne(Sued) +
               SpezifSolareGewinne(West);
    const double sun = Klima.Strahlungsintensitaet(A) * UWerte.FaktorEffektiveKollektorFlaeche(Fenstertyp);
    return sun * Geometrie->FensterflaecheAW(A) + sun * Geometrie->FensterflaecheDach(A);
}
double CGebaeude::SolareGewinne() const {
    return SpezifSolareGewinne(EAusrichtung::Keine) * 24 * Klima.TageHeizperiode;
}
double CGebaeude::SpezifInnereGewinne() const { return Geometrie->NutzflaecheEnEV() * 5; }
double CGebaeude::InnereGewinne() const { return SpezifInnereGewinne() * 24 * Klima.TageHeizperiode; }
double CGebaeude::Gewinne() const { return SolareGewinne() + InnereGewinne(); }

double CGebaeude::Ausnutzungsgrad() const { return Gewinne() / Verluste(); }
double CGebaeude::NutzbareGewinne() const { return Ausnutzungsgrad() * Gewinne(); }
double CGebaeude::NutzbareSolareGewinne() const { return Ausnutzungsgrad() * SolareGewinne(); }
double CGebaeude::NutzbareInnereGewinne() const { return Ausnutzungsgrad() * InnereGewinne(); }

double CGebaeude::Heizwaermebedarf() const {
    return TransmissionsVerluste() + LueftungsVerluste() - NutzbareInnereGewinne() - NutzbareSolareGewinne();
}
double CGebaeude::WarmwasserWaermebedarf() const { return Geometrie->NutzflaecheEnEV() * 12.5 * 1000; }
double CGebaeude::Waermebedarf() const { return Heizwaermebedarf() + WarmwasserWaermebedarf(); }

int CGebaeude::BewertungDena(double PrimaerenergieProJahrUndQM) { return Rating(PrimaerenergieProJahrUndQM, 1); }
int CGebaeude::BewertungDena2(double EndenergieProJahrUndQM) { return Rating(EndenergieProJahrUndQM, 1.1); }
int CGebaeude::Bewertung1(double EndenergieProJahrUndQM) {
    return EndenergieProJahrUndQM <= 100 ? 1 : EndenergieProJahrUndQM <= 181.81818f ? 2 : 3;
}

}
