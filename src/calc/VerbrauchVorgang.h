#pragma once

#include <array>
#include <optional>

#include "calc/Anlage.h"
#include "calc/CGebaeudeData.h"

namespace Tavun::Verbrauch::Berechnung {

using Data::Gebauede::CGebaeudeData;
using Data::Gebauede::CHeatingData;

// Converts the reported consumption of a period to a year of normal weather, and estimates the consumption with a new
// condensing boiler: fill Data, then call BerechneErgebnis(), which throws if Data lacks a record that it needs.
class CVorgang {
public:
    SharedRecord<CGebaeudeData> Data{CGebaeudeData()};
    Anlage HeizungIst;
    Anlage HeizungNeu1;  // with a new boiler
    Anlage HeizungNeu2;  // with a new boiler and 60 % less energy for hot water
    double KF = 0;
    std::string Wetterstation;

    // Returns HeizungIst, HeizungNeu1 and HeizungNeu2, or no value if the request has no consumption.
    std::optional<std::array<Anlage, 3>> BerechneErgebnis();
    void BerechneVerbrauch();  // fills HeizungIst
    void Einsparberechnung();  // fills HeizungNeu1 and HeizungNeu2, from HeizungIst

    // The climate factor of a weather station and a period in percent, from a web service. Blocks for up to 5 s, and
    // returns 82 if there is no valid answer. An empty file "localhost" in the data folder marks a failed request until
    // the next one succeeds.
    int KlimazeitfaktorWWW(const std::string& Ort, const DateTime& Von, const DateTime& Bis) const;
    static std::string WetterstationAusPLZ(const std::string& PLZ);

    double GetHeizwert(CHeatingData::SourceType source) const;
    double NutzungsgradIst() const;
    double NutzungsgradNeu(double LeistungNeu) const;
    double BerechneLeistung(double LeistungAlt, double Nutzenergie) const;
};

}
