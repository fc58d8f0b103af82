#pragma once

#include <filesystem>
#include <string>

#include "calc/Enumerations.h"

namespace Tavun::Klima {

// The climate at a building during the heating period; that of Germany, unless a site is loaded.
struct CKlima {
    std::string PLZ, Ort = "Deutschland";
    double Gradtage = 2900;  // degree days
    double TageHeizperiode = 185;
    double SolarSued = 270, SolarOstWest = 155, SolarNord = 100, SolarHorizontal = 225;

    double Strahlungsintensitaet(Geometrie::EAusrichtung A) const;

    // Takes place and sun of a post code from a file with one site a line; false when it has none. A file that cannot
    // be read is an error, and so is a line without its numbers.
    bool LadeKlimaDaten(const std::string& APLZ, const std::filesystem::path& file = "App_Data/KlimaOIB.TXT");
    void GetDataFromLine(const std::string& line);
};

}
