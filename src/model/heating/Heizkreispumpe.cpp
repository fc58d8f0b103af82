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

template <class Owner, class Relation>
void SetPumpe(Owner& owner, Relation Heizkreispumpe::*belongsTo, bool there) {
    Transaction transaction;
    if (!there) {
        for (Heizkreispumpe& pump : owner.Pumpen) pump.Delete();
    } else if (owner.Pumpen.empty()) {
        const auto made = std::make_shared<Heizkreispumpe>();
        (*made).*belongsTo = owner;
        made->Insert();
        made->SetData(BrimovaDaten::PumpList().front());
    }
    transaction.Commit();
}

}

void Heizkreis::SetPumpe_Vorhanden(bool there) { SetPumpe(*this, &Heizkreispumpe::Heizkreis, there); }
void Waermeerzeuger::SetPumpe_Vorhanden(bool there) { SetPumpe(*this, &Heizkreispumpe::Waermeerzeuger, there); }

std::string Heizkreis::GetPumpenname() const { return Pumpe() ? *Pumpe()->Name : ""; }
std::string Waermeerzeuger::GetPumpenname() const { return Pumpe() ? *Pumpe()->Name : ""; }

Heizkreispumpe* Heizkreis::Pumpe() const { return Pumpen.empty() ? nullptr : &Pumpen.front(); }
Heizkreispumpe* Waermeerzeuger::Pumpe() const { return Pumpen.empty() ? nullptr : &Pumpen.front(); }
