#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/EnumClasses.h"

// One of the two valves of a heater.
struct VentilStelle {
    bool Fussbodenheizung = false;
    bool Ruecklauf = false;
    bool Ventileinsatz = false;  // the heater's; only its supply valve sits in it
    VentilGroesse Groesse{};
};

namespace BrimovaDaten {

// What can be chosen for a valve, beginning with what a change falls back to; nothing where there is no choice.
std::vector<VentilGroesse> VentilGroessen(const VentilStelle& stelle);
std::vector<std::string> VentilHersteller(const VentilStelle& stelle);
std::vector<std::string> VentilTypen(const VentilStelle& stelle, std::string_view hersteller);

}
