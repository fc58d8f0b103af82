#include "model/heating/Heizkreis.h"

#include "base/DefaultName.h"
#include "base/Numbers.h"
#include "data/Transaction.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"

Heizkreis::Heizkreis() : Record("Heizkreis") {}

std::shared_ptr<Heizkreis> Heizkreis::Create(Haus& house, bool fussbodenheizkreis) {
    const auto made = std::make_shared<Heizkreis>();
    made->ParentHaus = house;
    made->Bezeichnung = DefaultName({"Heizkreis", "Circuit"}, house.Heizkreise.size() + 1);
    if (fussbodenheizkreis) made->Fussbodenheizkreis = true;

    Transaction transaction;
    made->Insert();
    made->Pumpe_Vorhanden = !house.Waermeerzeuger().HasCentralPump();
    transaction.Commit();
    return made;
}

const Mischer_Data* Heizkreis::Mischer() const {
    // The user-defined mixing valve is the last entry of the catalogue. A look-up would fail, as the user sets its Kvs.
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

std::string Heizkreis::GetMischer() const {
    if (const Mischer_Data* mixer = Mischer()) return mixer->Beschreibung;
    return GetDescription(*Mischer_Nennweite) + ", Kvs=" + Numbers::DoubleToString(Mischer_Kvs, "0.##");
}

void Heizkreis::ChooseMischer(std::string description) {
    const auto& all = BrimovaDaten::MischerDaten();
    const auto mixer = std::ranges::find(all, description, &Mischer_Data::Beschreibung);
    if (mixer != all.end()) SetMischer(*mixer);
}

FieldMode Heizkreis::FieldModeOf(const NamedValue& value) const {
    if (value.Is(Vorlauftemperatur)) return EditableOrLocked(Vorlauftemperatur_Gewuenscht);
    if (value.Is(Mischer_Beschreibung)) return EditableOrLocked(Temperatur_ueber_Mischer);
    if (value.Is(Mischer_Kvs))
        return EditableOrLocked(Temperatur_ueber_Mischer && Mischer_Typ == Brimova_MischerTyp::Benutzerdefiniert);
    if (value.Is(Pumpe_Vorhanden)) return EditableOrHidden(!ParentHaus->Waermeerzeuger().HasCentralPump());
    if (value.Is(Pumpenname)) return EditableOrHidden(Pumpe());
    return Record::FieldModeOf(value);
}

std::vector<std::string> Heizkreis::Offers(const NamedValue& value) const {
    if (!value.Is(Mischer_Beschreibung)) return Record::Offers(value);
    std::vector<std::string> mixers;
    for (const Mischer_Data& mixer : BrimovaDaten::MischerDaten()) mixers.push_back(mixer.Beschreibung);
    return mixers;
}

// Translates the mixing valves, as their catalogue is German.
I18n_String Heizkreis::TextForUser(const NamedValue& value, const std::string& text) const {
    constexpr std::pair<std::string_view, const char*> KINDS[] = {{"Keine Angaben", "Not specified"},
                                                                  {"Drei-Wege-Mischer", "Three-way valve"},
                                                                  {"Vier-Wege-Mischer", "Four-way valve"},
                                                                  {"Benutzerdefiniert", "User-defined"}};
    if (value.Is(Mischer_Beschreibung))
        for (const auto& [german, english] : KINDS)
            if (text.starts_with(german)) return {text, english + text.substr(german.size())};
    return Record::TextForUser(value, text);
}

bool Heizkreis::HasRaum(const Raum& room) const {
    return std::ranges::any_of(room.Heizkreise, [&](const HeizkreisRaum& link) { return link.Heizkreis == this; });
}

void Heizkreis::AddRaum(Raum& room) {
    if (HasRaum(room)) return;
    const auto link = std::make_shared<HeizkreisRaum>();
    link->Heizkreis = this;
    link->Raum = room;
    link->Insert();
}

::Verteiler& Heizkreis::CreateVerteiler() {
    const auto made = std::make_shared<::Verteiler>();
    made->Heizkreis = this;
    made->Bezeichnung = DefaultName({"Verteiler", "Manifold"}, Verteiler.size() + 1);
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
    for (HeizkreisRaum& link : Raeume)
        if (other && link.Raum->Heizkreise.size() == 1) other->AddRaum(*link.Raum);
    for (Heizung& heater : Heizungen) {
        if (!heater.Wand) continue;  // heaters in rooms that cannot be drawn stay
        if (removeHeizungen) {
            heater.Wand->ParentRaum->Loesche(heater);
        } else if (alike) {
            alike->AddRaum(*heater.Wand->ParentRaum);
            heater.Heizkreis = alike;
        }
    }
    Record::Delete();
    transaction.Commit();
}
