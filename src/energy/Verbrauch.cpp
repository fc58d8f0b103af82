#include "energy/Verbrauch.h"

Verbrauch::Verbrauch() : Record("Verbrauch") {}

Verbrauch& Verbrauch::Create(Anlagentechnik& plant) {
    const auto period = std::make_shared<Verbrauch>();
    period->Plant = plant;
    period->Periode_Von = DateTime::Now();
    period->Periode_Bis = period->Periode_Von->PlusDays(1);
    period->Insert();
    return *period;
}

Verbrauch& Verbrauch::CreateNext(const Verbrauch& last) {
    const auto next = std::make_shared<Verbrauch>();
    next->Plant = *last.Plant;
    next->Brennstoff = *last.Brennstoff;
    next->Verbrauchswert = *last.Verbrauchswert;
    next->Periode_Von = last.Periode_Bis->PlusDays(1);
    next->Periode_Bis = last.Periode_Bis->PlusDays(2);
    next->Insert();
    return *next;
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

std::vector<std::string> Verbrauch::Offers(const NamedValue& value) const {
    if (!value.Is(Brennstoff)) return Record::Offers(value);
    std::vector<eBrennstoff> fuels;  // fuels alone: the later members are electricity, district heat and the like
    for (int i = 0; i <= int(eBrennstoff::HolzPellets); ++i) fuels.push_back(eBrennstoff(i));
    return ToNames(fuels);
}
