#pragma once

#include <vector>

#include "calc/CAnlagen.h"
#include "calc/CAnlagenKennwerte.h"
#include "calc/CGebaeudeData.h"
#include "calc/CGeometrie.h"
#include "calc/CKlima.h"
#include "calc/CUWerte.h"
#include "engine/base/EnumTable.h"

namespace Tavun::Bedarf::Gebaeude {

using Tavun::Data::Gebauede::CGebaeudeData;
using Tavun::Geometrie::EAusrichtung;

// The heat balance of a building over the heating period. Specific losses are in W/K, specific gains in W, all other
// energies in Wh. Set UWerte.Baujahr, Fenstertyp, Bauweisen and Gedaemmt before calling a function.
class CGebaeude {
public:
    explicit CGebaeude(const SharedRecord<CGebaeudeData>& data);

    SharedRecord<CGebaeudeData> Data;
    SharedRecord<Tavun::Geometrie::CGeometrie> Geometrie;  // the record in Data->Building
    UWerte::CUWerte UWerte;
    Klima::CKlima Klima;
    Anlage::CAnlagen Anlagen;
    Anlage::CAnlagenKennwerte AK;
    EFenstertyp Fenstertyp = EFenstertyp::Keiner;
    EnumTable<EHuellflaechentyp, EBauweise> Bauweisen;
    EnumTable<EHuellflaechentyp, std::vector<Tavun::Data::Gebauede::CInsulationData>> Gedaemmt;

    double SpezifTransmissionsVerluste(EHuellflaechentyp T) const;  // Keiner: whole envelope
    double TransmissionsVerluste() const;
    double Luftwechselrate() const;  // air changes per hour
    double SpezifLueftungsVerluste() const;
    double LueftungsVerluste() const;
    double Verluste() const;

    double SpezifSolareGewinne(EAusrichtung A) const;  // Keine: all orientations
    double SolareGewinne() const;
    double SpezifInnereGewinne() const;
    double InnereGewinne() const;
    double Gewinne() const;
    double Ausnutzungsgrad() const;  // gains divided by losses, taken here as the utilisation factor
    double NutzbareGewinne() const;
    double NutzbareSolareGewinne() const;
    double NutzbareInnereGewinne() const;

    double Heizwaermebedarf() const;
    double WarmwasserWaermebedarf() const;
    double Waermebedarf() const;

    // Efficiency classes, of which 1 is the best, for an energy demand in kWh per m² and year.
    static int BewertungDena(double PrimaerenergieProJahrUndQM);  // 1 to 9
    static int BewertungDena2(double EndenergieProJahrUndQM);     // 1 to 9
    static int Bewertung1(double EndenergieProJahrUndQM);         // 1 to 3
};

}
