#pragma once

#include "engine/base/Listener.h"

class Raum;

// Changes of a room that can delete its heaters. The user is asked first, and nothing changes before the answer. The
// rules for entered values are in the .cpp file, and hold wherever the user enters them (see OnEntry).
namespace RoomEntryRules {

void ChooseHeizkreise(Listener& asker, Raum& room);  // opens a pop-up to assign circuits to the room

}
