#pragma once

#include <filesystem>
#include <string>

#include "calc/Enumerations.h"

namespace Tavun::Klima {

// The climate of a site during the heating period. The defaults are the values for Germany as a whole.
struct CKlima {
    std::string PLZ, Ort = "Deutschland";
    double Gradtage = 2900;  // degree days
    double TageHeizperiode = 185;
    double SolarSued = 270, SolarOstWest = 155, SolarNord = 100, SolarHorizontal = 225;

    double Strahlungsintensitaet(Geometrie::EAusrichtung A) const;

    // Loads place and solar radiation for a post code from a file with one site per line. Returns false if no line
    // begins with the post code; throws if the file or a number in the line cannot be read.
    bool LadeKlimaDaten(const std::string& APLZ, const std::filesystem::path& file = "App_Data/KlimaOIB.TXT");
    void GetDataFromLine(const std::string& line);
};

}
