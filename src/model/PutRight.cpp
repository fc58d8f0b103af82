#include "model/PutRight.h"

#include "model/Angrenzung.h"
#include "model/heating/HeizkreisRaum.h"
#include "model/heating/Heizkreispumpe.h"
#include "model/heating/Heizung.h"
#include "model/heating/Waermeerzeuger.h"

namespace {

std::vector<Raum*> AllRooms(const Haus& house) {
    std::vector<Raum*> rooms;
    for (const Geschoss& storey : house.Geschosse)
        for (Raum& room : storey.Raeume) rooms.push_back(&room);
    return rooms;
}

void PutRight(Raum& room, Haus& house) {
    room.GeschossNr = room.ParentGeschoss->SortNum;  // files of others may lack it
    for (Heizung* heater : room.Heizkoerper()) {
        if (!heater->Heizkreis) heater->RejoinHeizkreis();
        heater->Heizkreis->AddRaum(room, false);
        heater->FollowHeizkreis();
        heater->StayInHeizkreis();
    }
    if (room.Heizkreise.empty()) house.Heizkreise.front().AddRaum(room, false);
    for (HeizkreisRaum& place : room.Heizkreise) {  // the last one of each counts: it was chosen last
        const auto isSame = [&](const HeizkreisRaum& other) { return other.Heizkreis == place.Heizkreis; };
        if (std::ranges::count_if(room.Heizkreise, isSame) > 1) place.Delete();
    }
}

template <class R>
std::vector<R*> Gone(const Changes& step) {
    std::vector<R*> gone = step.Touched<R>();
    std::erase_if(gone, [](const R* record) { return record->HasRow(); });
    return gone;
}

// Takes it out of circuits that it was only in for heaters that have gone, or for a circuit that is back. The first one
// stays: it may stand for one that is still deleted.
void LeaveUnchosen(const Raum& room) {
    const std::vector<Heizung*> heaters = room.Heizkoerper();
    for (HeizkreisRaum& place : room.Heizkreise) {
        const auto isOnIt = [&](const Heizung* heater) { return heater->Heizkreis == place.Heizkreis.Raw(); };
        const bool isFirst = &place == &room.Heizkreise.front();
        if (!place.IsChosen && !isFirst && std::ranges::none_of(heaters, isOnIt)) place.Delete();
    }
}

// What follows from the usage of a room.
struct Following {
    explicit Following(Raum& room)
        : Room(room), Nutzungsart(room.Nutzungsart), Temperatur(room.Temperatur), Luftwechselrate(room.Luftwechselrate),
          Beheizt(room.Beheizt) {}
    void Follow() const {
        if (!Room) return;
        if (Room->Nutzungsart != Nutzungsart || Nutzungsart == RaumNutzungsArt::benutzerdefiniert) return;
        // Else a heater may have come or gone, for which an unheated one is heated. Older files have some in those too.
        const bool isAsBefore = Room->Temperatur == Temperatur && Room->Luftwechselrate == Luftwechselrate;
        if (isAsBefore && (Raum::IstUnbeheizt(Nutzungsart) || !Room->Heizkoerper().empty())) return;
        Room->Temperatur = Temperatur;
        Room->Luftwechselrate = Luftwechselrate;
        Room->Beheizt = Beheizt;
    }

    Ref<Raum> Room;
    RaumNutzungsArt Nutzungsart;
    int Temperatur;
    double Luftwechselrate;
    bool Beheizt;
};

}

void PutRight(Haus& house) {
    if (house.Heizkreise.empty()) Heizkreis::Create(house);
    for (Raum* room : AllRooms(house)) PutRight(*room, house);
    Waermeerzeuger& generator = house.Waermeerzeuger();
    Raum* boilerRoom = house.Aufstellraum();
    if (!boilerRoom) boilerRoom = generator.Aufstellraum.Raw();
    if (boilerRoom) generator.SetAufstellraum(*boilerRoom);
}

bool StandsInPlaceOf(const Record& made, const Record& gone) {
    const auto *pump = dynamic_cast<const Heizkreispumpe*>(&made), *before = dynamic_cast<const Heizkreispumpe*>(&gone);
    if (pump && before) return pump->Waermeerzeuger || pump->Heizkreis == before->Heizkreis;  // one for all, or its own
    const auto *heater = dynamic_cast<const Heizung*>(&made), *other = dynamic_cast<const Heizung*>(&gone);
    if (!heater || !other || !heater->Wand || !other->Wand || heater->Wand->ParentRaum != other->Wand->ParentRaum ||
        heater->IstFussbodenheizung() != other->IstFussbodenheizung())
        return false;
    const Decimal apart = (heater->Along() - other->Along()).Abs(), width = heater->PlanBreite() + other->PlanBreite();
    return heater->IstFussbodenheizung() || (heater->Wand == other->Wand && apart * 2 < width);
}

void TakeBack(Haus& house, const Changes& step, Angrenzungen* adjoining) {
    const Ref<Raum> boilerRoomBefore = house.Aufstellraum();
    const bool hadBoilerRoom = bool(boilerRoomBefore);
    std::vector<Following> values;
    for (Raum* room : AllRooms(house)) values.emplace_back(*room);
    std::vector<const Raum*> cold;  // until a heater comes back
    for (const Raum* room : AllRooms(house)) {
        const std::vector<Heizung*> heaters = room->Heizkoerper();
        for (Heizung* heater : heaters) heater->StayInHeizkreis();
        if (!room->Beheizt && heaters.empty()) cold.push_back(room);
    }
    std::vector<const Heizkreis*> besideTheOnePump;  // older files have pumps there too
    if (house.Waermeerzeuger().HasTheOnePump())
        for (const Heizkreis& circuit : house.Heizkreise) besideTheOnePump.push_back(&circuit);
    // They may come back with it:
    const std::vector<Heizung*> heaters = Gone<Heizung>(step);
    const std::vector<Heizkreis*> circuits = Gone<Heizkreis>(step);
    const std::vector<Heizkreispumpe*> pumps = Gone<Heizkreispumpe>(step);
    const std::vector<Raum*> rooms = Gone<Raum>(step);

    if (adjoining) adjoining->KeepWhatWasChosenSince();
    const auto isOther = [&](const Record& record) { return !step.Has(record); };
    const Changes done = step.TakeBack([&](const Record& made) {
        if (const auto* circuit = dynamic_cast<const Heizkreis*>(&made))
            return std::ranges::any_of(circuit->Heizungen, isOther) || std::ranges::any_of(circuit->Raeume, isOther);
        const auto* manifold = dynamic_cast<const Verteiler*>(&made);
        return manifold && std::ranges::any_of(manifold->Heizungen, isOther);
    });
    if (done.Empty()) return;
    if (adjoining) adjoining->Follow();
    // A circuit has taken its heaters along where no other one was left for them. Those that stand in their place by
    // now were put there since, on another storey: they stay.
    const auto isReplaced = [&](const Heizung& heater) {
        return std::ranges::any_of(heater.Wand->ParentRaum->Heizkoerper(), [&](const Heizung* other) {
            return !step.Has(*other) && StandsInPlaceOf(*other, heater);
        });
    };
    for (const Heizkreis* circuit : circuits)
        for (Heizung& heater : circuit->Heizungen)
            if (std::ranges::count(heaters, &heater) && isReplaced(heater)) heater.Delete();

    for (Heizkreispumpe* pump : pumps)
        if (pump->HasRow() && pump->Heizkreis && std::ranges::any_of(pump->Heizkreis->Pumpen, isOther)) pump->Delete();

    for (const Following& value : values) value.Follow();
    // Circuits may have gone or changed their kind.
    for (Heizung* heater : step.Touched<Heizung>())
        if (heater->HasRow()) heater->RejoinHeizkreis();
    for (const Heizkreis* circuit : step.Touched<Heizkreis>()) {
        for (Heizung& heater : circuit->Heizungen) heater.RejoinHeizkreis();
        if (!circuit->Fussbodenheizkreis)
            for (Verteiler& manifold : circuit->Verteiler) manifold.Delete();
    }
    if (house.Waermeerzeuger().HasTheOnePump())
        for (Heizkreis& circuit : house.Heizkreise)
            if (!std::ranges::count(besideTheOnePump, &circuit)) circuit.Pumpe_Vorhanden = false;
    // A boiler room that has returned takes over. Otherwise one that was chosen since on another storey stays.
    Raum* boilerRoom = house.Waermeerzeuger().Aufstellraum.Raw();
    for (Raum* room : rooms)
        if (room->HasRow() && room->Aufstellraum) boilerRoom = room;
    if (boilerRoom) house.Waermeerzeuger().SetAufstellraum(*boilerRoom);
    PutRight(house);
    const std::vector<Raum*> left = AllRooms(house);
    for (Raum* room : left) {
        LeaveUnchosen(*room);
        if (!room->Heizkoerper().empty() && std::ranges::count(cold, room)) room->Beheizt = true;
    }
    const bool hasGone = hadBoilerRoom && !boilerRoomBefore;  // else the user had chosen none before that one
    if (hasGone && !house.Aufstellraum() && !left.empty()) house.Waermeerzeuger().SetAufstellraum(*left.front());
}
