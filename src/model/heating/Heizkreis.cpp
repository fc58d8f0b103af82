#include "model/heating/Heizkreis.h"

#include "base/Numbered.h"
#include "data/Transaction.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"

std::shared_ptr<Heizkreis> Heizkreis::Create(Haus& house, bool fussbodenheizkreis) {
    const auto made = std::make_shared<Heizkreis>();
    made->ParentHaus = house;
    made->Bezeichnung = Numbered({"Heizkreis", "Circuit"}, house.Heizkreise, &Heizkreis::Bezeichnung);
    if (fussbodenheizkreis) made->Fussbodenheizkreis = true;

    Transaction transaction;
    made->Insert();
    made->SetPumpe_Vorhanden(house.Waermeerzeuger().Anlagentyp != Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang);
    transaction.Commit();
    return made;
}

const Mischer_Data* Heizkreis::Mischer() const {
    // The user sets the Kvs of his own one.
    const bool own = Mischer_Typ == Brimova_MischerTyp::Benutzerdefiniert;
    return own ? &BrimovaDaten::MischerDaten().back()
               : BrimovaDaten::FindMischer(Mischer_Typ, Mischer_Nennweite, Mischer_Kvs);
}

void Heizkreis::SetMischer(const Mischer_Data& mischer) {
    Transaction transaction;
    Mischer_Typ = mischer.Typ;
    Mischer_Nennweite = mischer.Nennweite;
    Mischer_Kvs = mischer.Kvs;
    transaction.Commit();
}

bool Heizkreis::HasRaum(const Raum& room) const {
    return std::ranges::any_of(room.Heizkreise, [&](const HeizkreisRaum& place) { return place.Heizkreis == this; });
}

void Heizkreis::AddRaum(Raum& room) {
    if (HasRaum(room)) return;
    const auto place = std::make_shared<HeizkreisRaum>();
    place->Heizkreis = this;
    place->Raum = room;
    place->Insert();
}

::Verteiler& Heizkreis::CreateVerteiler() {
    const auto made = std::make_shared<::Verteiler>();
    made->Heizkreis = this;
    made->Bezeichnung = Numbered({"Verteiler", "Manifold"}, Verteiler, &::Verteiler::Bezeichnung);
    made->Innendurchmesser = 20;
    made->Insert();
    return *made;
}

void Heizkreis::Delete(bool removeHeizungen) {
    Heizkreis *alike = nullptr, *other = nullptr;
    for (Heizkreis& circuit : ParentHaus->Heizkreise) {
        if (&circuit == this) continue;
        if (!other) other = &circuit;
        if (!alike && circuit.Fussbodenheizkreis == Fussbodenheizkreis) alike = &circuit;
    }
    if (alike) other = alike;

    Transaction transaction;
    for (HeizkreisRaum& place : Raeume)
        if (other && place.Raum->Heizkreise.size() == 1) other->AddRaum(*place.Raum);
    for (Heizung& heater : Heizungen) {
        if (removeHeizungen) {
            heater.Delete();
        } else if (alike) {
            alike->AddRaum(*heater.Wand->ParentRaum);
            heater.Heizkreis = alike;
        }
    }
    Record::Delete();
    transaction.Commit();
}
