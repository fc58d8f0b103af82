#pragma once

#include "engine/base/Listener.h"

class Raum;

// What changes in a room can cost it heaters. The user is asked then, and nothing happens before the answer. For values
// this stands in the .cpp, and holds wherever they are entered.
namespace RoomEntryRules {

void ChooseHeizkreise(Listener& asker, Raum& room);  // in a pop-up

}
