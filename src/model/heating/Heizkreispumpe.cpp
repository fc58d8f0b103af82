#include "model/heating/Heizkreispumpe.h"

#include "data/Transaction.h"

Heizkreispumpe::Heizkreispumpe() : Record("Heizkreispumpe") {}

void Heizkreispumpe::SetData(const Pump_Data& data) {
    Transaction transaction;
    Name = data.Name;
    Hersteller = data.Hersteller;
    Typ = data.Typ;
    Nennweite = data.Nennweite;
    Energielabel = data.Energielabel;
    transaction.Commit();
}

namespace {

// One that is switched on again is the `last` one, as the user has chosen it.
template <class Owner, class Relation>
void SetPumpe(Owner& owner, Relation Heizkreispumpe::*belongsTo, std::shared_ptr<Heizkreispumpe>& last, bool there) {
    Transaction transaction;
    if (!there) {
        if (Heizkreispumpe* pump = owner.Pumpe())
            last = std::static_pointer_cast<Heizkreispumpe>(pump->shared_from_this());
        for (Heizkreispumpe& pump : owner.Pumpen) pump.Delete();
    } else if (owner.Pumpen.empty()) {
        if (!last) {
            last = std::make_shared<Heizkreispumpe>();
            last->SetData(BrimovaDaten::PumpList().front());
        }
        (*last).*belongsTo = owner;
        last->Insert();
    }
    transaction.Commit();
}

}

void Heizkreis::SetPumpe_Vorhanden(bool there) { SetPumpe(*this, &Heizkreispumpe::Heizkreis, m_pumpe, there); }
void Waermeerzeuger::SetPumpe_Vorhanden(bool there) {
    SetPumpe(*this, &Heizkreispumpe::Waermeerzeuger, m_pumpe, there);
}

std::string Heizkreis::GetPumpenname() const { return Pumpe() ? *Pumpe()->Name : ""; }
std::string Waermeerzeuger::GetPumpenname() const { return Pumpe() ? *Pumpe()->Name : ""; }

Heizkreispumpe* Heizkreis::Pumpe() const { return Pumpen.empty() ? nullptr : &Pumpen.front(); }
Heizkreispumpe* Waermeerzeuger::Pumpe() const { return Pumpen.empty() ? nullptr : &Pumpen.front(); }
