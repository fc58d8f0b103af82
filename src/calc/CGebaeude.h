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

// The heat balance of a building over the heating period. Specific losses are in W/K, specific gains in W, all others
// in Wh. Whoever makes one sets the year, the window type, the constructions and the insulation, then asks.
class CGebaeude {
public:
    explicit CGebaeude(const Given<CGebaeudeData>& data);

    Given<CGebaeudeData> Data;
    Given<Tavun::Geometrie::CGeometrie> Geometrie;  // that of the request
    UWerte::CUWerte UWerte;
    Klima::CKlima Klima;
    Anlage::CAnlagen Anlagen;
    Anlage::CAnlagenKennwerte AK;
    EFenstertyp Fenstertyp = EFenstertyp::Keiner;
    EnumTable<EHuellflaechentyp, EBauweise> Bauweisen;
    EnumTable<EHuellflaechentyp, std::vector<Tavun::Data::Gebauede::CInsulationData>> Gedaemmt;

    double SpezifTransmissionsVerluste(EHuellflaechentyp T) const;  // Keiner: of all
    double TransmissionsVerluste() const;
    double Luftwechselrate() const;  // each hour
    double SpezifLueftungsVerluste() const;
    double LueftungsVerluste() const;
    double Verluste() const;

    double SpezifSolareGewinne(EAusrichtung A) const;  // Keine: of all
    double SolareGewinne() const;
    double SpezifInnereGewinne() const;
    double InnereGewinne() const;
    double Gewinne() const;
    double Ausnutzungsgrad() const;  // the share of the gains that is of use
    double NutzbareGewinne() const;
    double NutzbareSolareGewinne() const;
    double NutzbareInnereGewinne() const;

    double Heizwaermebedarf() const;
    double WarmwasserWaermebedarf() const;
    double Waermebedarf() const;

    // Classes from 1, the best, by energy in kWh for each m² and year.
    static int BewertungDena(double PrimaerenergieProJahrUndQM);  // to 9
    static int BewertungDena2(double EndenergieProJahrUndQM);     // to 9
    static int Bewertung1(double EndenergieProJahrUndQM);         // to 3
};

}
