#pragma once

#include "base/EnumClasses.h"
#include "engine/base/Listener.h"

class Heizkreis;
class Raum;

// What changes in a room can cost it heaters. The user is asked then, by the room's screen and by the table alike, and
// nothing happens before the answer. The asker is the screen.
namespace RoomChanges {

void SetNutzungsart(Listener& asker, Raum& room, RaumNutzungsArt nutzungsart);
void SetBeheizt(Listener& asker, Raum& room, bool beheizt);
void ChooseHeizkreise(Listener& asker, Raum& room);  // in a pop-up

}
