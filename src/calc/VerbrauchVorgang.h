#pragma once

#include <array>
#include <optional>

#include "calc/Anlage.h"
#include "calc/CGebaeudeData.h"

namespace Tavun::Verbrauch::Berechnung {

using Data::Gebauede::CGebaeudeData;
using Data::Gebauede::CHeatingData;

// Makes the consumption of a period into that of a year with normal weather, and says what a new condensing boiler
// would consume in its place: fill the request, then ask for the result. Whatever is missing there ends the run with an
// error.
class CVorgang {
public:
    Given<CGebaeudeData> Data{CGebaeudeData()};
    Anlage HeizungIst;
    Anlage HeizungNeu1;  // with a new boiler
    Anlage HeizungNeu2;  // and with less hot water
    double KF = 0;
    std::string Wetterstation;

    // These three, or none when the request has no consumption.
    std::optional<std::array<Anlage, 3>> BerechneErgebnis();
    void BerechneVerbrauch();  // of the plant that there is
    void Einsparberechnung();  // of the new ones

    // Percents for a weather station and a period, from a web service; 82 when it does not know or is silent for 5 s.
    // While that is so, there is an empty file "localhost" in the data folder.
    int KlimazeitfaktorWWW(const std::string& Ort, const DateTime& Von, const DateTime& Bis) const;
    static std::string WetterstationAusPLZ(const std::string& PLZ);

    double GetHeizwert(CHeatingData::SourceType source) const;
    double NutzungsgradIst() const;
    double NutzungsgradNeu(double LeistungNeu) const;
    double BerechneLeistung(double LeistungAlt, double Nutzenergie) const;
};

}
