#include "model/heating/Waermeerzeuger.h"

#include "data/Transaction.h"
#include "model/Wand.h"
#include "model/heating/Heizkreis.h"

Waermeerzeuger::Waermeerzeuger() : Record("Waermeerzeuger") {}

std::shared_ptr<Waermeerzeuger> Waermeerzeuger::Create(Haus& house) {
    const auto made = std::make_shared<Waermeerzeuger>();
    made->ParentHaus = house;
    made->Hersteller = "";
    made->Typ = "";
    made->Baujahr = DateTime::Now().Year();
    made->MaxKesseltemperatur = 85;
    made->MaxVorlauftemperatur = 85;
    made->Insert();
    return made;
}

bool Waermeerzeuger::MovesPumpen(Gebaeude_Anlagentyp typ) const {
    return (typ == Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang) != HasCentralPump();
}

void Waermeerzeuger::ChangeAnlagentyp(Gebaeude_Anlagentyp typ) {
    Transaction transaction;
    if (MovesPumpen(typ)) {
        const bool here = typ == Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang;
        Pumpe_Vorhanden = here;
        for (Heizkreis& circuit : ParentHaus->Heizkreise) circuit.Pumpe_Vorhanden = !here;
    }
    Anlagentyp = typ;
    transaction.Commit();
}

FieldMode Waermeerzeuger::FieldModeOf(const NamedValue& value) const {
    const bool boiler = Waermequelle == Waermequelle::Heizkessel;
    if (value.Is(Hersteller, Typ, Baujahr, Brennwert, MaxKesseltemperatur)) return EditableOrHidden(boiler);
    if (value.Is(MaxVorlauftemperatur, MaxRuecklauftemperatur)) return EditableOrHidden(!boiler);
    if (value.Is(MindestvorlaufTemperatur)) return EditableOrLocked(MindestvorlaufGefordert);
    if (value.Is(Pumpe_Vorhanden)) return EditableOrHidden(HasCentralPump());
    if (value.Is(Pumpenname)) return EditableOrHidden(Pumpe());
    return Record::FieldModeOf(value);
}

std::vector<std::string> Waermeerzeuger::Offers(const NamedValue& value) const {
    constexpr int BEFORE_1950 = 1949;
    if (!value.Is(Baujahr)) return Record::Offers(value);
    std::vector<std::string> years;
    for (int year = DateTime::Now().Year(); year >= BEFORE_1950; --year) years.push_back(ToName(year));
    return years;
}

void Waermeerzeuger::SetAufstellraum(Raum& room) {
    Transaction transaction;
    for (Geschoss& storey : ParentHaus->Geschosse)
        for (Raum& other : storey.Raeume)
            if (&other != &room) other.Aufstellraum = false;
    room.Aufstellraum = true;
    Aufstellraum = room;
    transaction.Commit();
}

std::optional<Vector3d> Waermeerzeuger::Position() const {
    if (!Aufstellraum) return {};
    const std::vector<PlanRoom> room{Aufstellraum->Plan()};
    const auto wall = std::ranges::find(room[0].Walls, WandAusrichtung::unten, &PlanWall::Side);
    if (wall == room[0].Walls.end()) return {};

    // Halfway into the room, whose depth is the least of those in the middle and at both ends of the wall.
    const Vector3d before = wall->At(wall->Center(), wall->Line + WALL_THICKNESS);
    std::vector<Decimal> depths;
    for (const WandAusrichtung towards : {WandAusrichtung::links, WandAusrichtung::rechts})
        if (const PlanWall* beside = FirstWall(room, before, towards))
            depths.push_back(beside->Length() - 2 * WALL_THICKNESS);
    if (const PlanWall* opposite = FirstWall(room, before, WandAusrichtung::oben))
        depths.push_back(opposite->Line - wall->Line - WALL_THICKNESS);
    return wall->At(wall->Center(), wall->Line + (depths.empty() ? 1 : std::ranges::min(depths) / 2));
}
