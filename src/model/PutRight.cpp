#include "model/PutRight.h"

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
    room.GeschossNr = room.ParentGeschoss->SortNum;  // files of other programs may lack it
    for (Heizung* heater : room.Heizkoerper()) {
        heater->RejoinHeizkreis();
        heater->Heizkreis->AddRaum(room);
        heater->UpdateVerteiler();
    }
    if (room.Heizkreise.empty()) house.Heizkreise.front().AddRaum(room);
    for (HeizkreisRaum& link : room.Heizkreise) {  // of two links to the same circuit, the later one stays
        const auto isSame = [&](const HeizkreisRaum& other) { return other.Heizkreis == link.Heizkreis; };
        if (std::ranges::count_if(room.Heizkreise, isSame) > 1) link.Delete();
    }
}

}

void PutRight(Haus& house) {
    if (house.AlleWaermeerzeuger.empty()) return;  // the building was loaded without its heating
    if (house.Heizkreise.empty()) Heizkreis::Create(house);
    for (Raum* room : AllRooms(house)) PutRight(*room, house);
    Waermeerzeuger& generator = house.Waermeerzeuger();
    Raum* boilerRoom = house.Aufstellraum();
    if (!boilerRoom) boilerRoom = generator.Aufstellraum.Raw();
    if (boilerRoom) generator.SetAufstellraum(*boilerRoom);
}
