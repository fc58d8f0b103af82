#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/EnumClasses.h"

// A line of the radiator catalogue: a panel, or one section of the other kinds. Sizes are in millimetres.
struct Heizung_Data {
    std::string Guid;
    int Id = 0;
    int HKTyp = -1;  // of panels: 10, 11, 12, 21, 22 or 33
    int Hoehe = 0, Laenge = 0, Tiefe = 0;
    float Exponent = 0;
    float Leistung = 0;  // W
};

// What the user says about a radiator. Panels have no depth and no sections.
struct HeizkoerperMasse {
    Radiatortyp RadiatorTyp{};
    int HKTyp = -1;
    int Hoehe = 0, Laenge = 0, Tiefe = 0;
    int Gliederzahl = 1;
};

namespace BrimovaDaten {

// Special designs and floor heatings have none.
const std::vector<Heizung_Data>& HeizungsDaten(Radiatortyp art);
// In watts; none if the catalogue has no radiator of these sizes. Panels of older files can have any length.
std::optional<double> Heizleistung(const HeizkoerperMasse& masse);

// What can be chosen, ascending; nothing where there is no choice.
std::vector<int> Hoehen(const HeizkoerperMasse& masse);  // of its kind, and for panels of its type
std::vector<int> Tiefen(const HeizkoerperMasse& masse);  // of its kind and height
std::vector<int> PlattenTypen();
std::vector<int> PlattenLaengen();

}
