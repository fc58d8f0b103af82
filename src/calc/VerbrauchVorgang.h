#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <optional>

#include "calc/Anlage.h"
#include "calc/CGebaeudeData.h"

namespace Tavun::Verbrauch::Berechnung {

using Data::Gebauede::CGebaeudeData;
using Data::Gebauede::CHeatingData;

// A question to the service that knows the climate of a period: a GET without a body, which gets this long to answer.
struct KlimaAnfrage {
    std::string Url;
    std::string ContentType = "application/x-www-form-urlencoded";
    int Seconds = 5;
};
// Asks it and gives the body of the answer. No answer in time and an error status are exceptions.
using KlimaDienst = std::function<std::string(const KlimaAnfrage&)>;

// Makes the consumption of a period into that of a year with normal weather, and says what a new condensing boiler
// would consume in its place: fill the request, then ask for the result. Whatever is missing there ends the run with an
// error.
class CVorgang {
public:
    // While the service does not answer, there is an empty file "localhost" in the folder.
    CVorgang(KlimaDienst dienst, std::filesystem::path ordner)
        : m_service(std::move(dienst)), m_folder(std::move(ordner)) {}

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

    // Percents for a weather station and a period; 82 when the service does not know.
    int KlimazeitfaktorWWW(const std::string& Ort, const DateTime& Von, const DateTime& Bis) const;
    static std::string WetterstationAusPLZ(const std::string& PLZ);

    double GetHeizwert(CHeatingData::SourceType source) const;
    double NutzungsgradIst() const;
    double NutzungsgradNeu(double LeistungNeu) const;
    double BerechneLeistung(double LeistungAlt, double Nutzenergie) const;

private:
    KlimaDienst m_service;
    std::filesystem::path m_folder;
};

}
