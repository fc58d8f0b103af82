#include "data/Verbrauch.h"

std::shared_ptr<Verbrauch> Verbrauch::Create(Anlagentechnik& plant) {
    auto period = std::make_shared<Verbrauch>();
    period->Plant = plant;
    period->Periode_Von = DateTime::Now();
    period->Periode_Bis = period->Periode_Von->PlusDays(1);
    period->Insert();
    return period;
}

std::string Verbrauch::Einheit() const {
    using enum eBrennstoff;
    switch (*Brennstoff) {
        case Heizoel: return "l";
        case Erdgas_E:
        case Erdgas_LL:
        case Stadtgas: return "m³";
        case FluessigGas:
        case Steinkohle:
        case Koks:
        case Braunkohle:
        case HolzPellets: return "kg";
        case StueckHolz: return "rm";
        case HolzHackschnitzel: return "Scbm";
        default: return "";
    }
}
