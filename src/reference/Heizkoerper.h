#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/EnumClasses.h"

// An entry of the radiator catalogue: a panel radiator, or one section of another radiator. Sizes are in millimetres.
struct Heizung_Data {
    std::string Guid;
    int Id = 0;
    int HKTyp = -1;  // type of a panel radiator: 10, 11, 12, 21, 22 or 33
    int Hoehe = 0, Laenge = 0, Tiefe = 0;
    float Exponent = 0;
    float Leistung = 0;  // W
};

// Type and size of a radiator as entered by the user, in millimetres. Panel radiators have no Tiefe and no Gliederzahl.
struct HeizkoerperMasse {
    Radiatortyp RadiatorTyp{};
    int HKTyp = -1;
    int Hoehe = 0, Laenge = 0, Tiefe = 0;
    int Gliederzahl = 1;
};

namespace BrimovaDaten {

// All entries for a type. Empty for Sonderbauform and Fussbodenheizung.
const std::vector<Heizung_Data>& HeizungsDaten(Radiatortyp art);
// The output in watts; no value if the catalogue has no such radiator. Panel radiators can have any length from the
// shortest one in the catalogue on, as in older files.
std::optional<double> Heizleistung(const HeizkoerperMasse& masse);

// The values that the user can choose, ascending; empty if there is no choice.
std::vector<int> Hoehen(const HeizkoerperMasse& masse);  // for its RadiatorTyp, and for panel radiators its HKTyp
std::vector<int> Tiefen(const HeizkoerperMasse& masse);  // for its RadiatorTyp and Hoehe
std::vector<int> PlattenTypen();
std::vector<int> PlattenLaengen();

}
