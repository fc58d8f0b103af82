#include "calc/CKlima.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "base/Numbers.h"

namespace Tavun::Klima {

double CKlima::Strahlungsintensitaet(Geometrie::EAusrichtung A) const {
    using enum Geometrie::EAusrichtung;
    switch (A) {
        case Keine: return SolarHorizontal;
        case Nord: return SolarNord;
        case Ost:
        case West: return SolarOstWest;
        case Sued: return SolarSued;
    }
    return 0;
}

bool CKlima::LadeKlimaDaten(const std::string& APLZ, const std::filesystem::path& file) {
    PLZ = APLZ;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with(PLZ)) continue;
        GetDataFromLine(line);
        return true;
    }
    if (!lines.eof()) throw std::runtime_error("the climate file " + file.string() + " cannot be read");
    return false;
}

void CKlima::GetDataFromLine(const std::string& line) {
    std::istringstream fields(line.substr(0, line.find('\r')));
    const auto next = [&](char end = '\t') {
        std::string field;
        std::getline(fields, field, end);
        return field;
    };
    const auto number = [&](char end = '\t') { return Numbers::Parse<double>(next(end)).value(); };

    PLZ = next();
    Ort = next();
    next();
    number(), number();  // degree days and heating days of the site, replaced below by the German values
    next(), next();
    SolarSued = number();
    SolarOstWest = number();
    SolarNord = number();
    SolarHorizontal = number('\n');
    Gradtage = 2900;
    TageHeizperiode = 185;
}

}
