#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/EnumClasses.h"

// The conditions for one of the two valves of a heater.
struct VentilStelle {
    bool Fussbodenheizung = false;
    bool Ruecklauf = false;
    bool Ventileinsatz = false;  // the heater has a valve insert, which concerns its supply valve only
    VentilGroesse Groesse{};
};

namespace BrimovaDaten {

// The options for a valve; there is at least one. The first option replaces a value that is no longer possible.
std::vector<VentilGroesse> VentilGroessen(const VentilStelle& stelle);
std::vector<std::string> VentilHersteller(const VentilStelle& stelle);
std::vector<std::string> VentilTypen(const VentilStelle& stelle, std::string_view hersteller);

}
