#pragma once

#include "editor/RoomManager.h"

class Element;
class Wand;

// Windows, doors and heaters are placed here, by the user and by the assistant.

// A new one, its middle so far along the wall. None, and the user is told why, if it does not lie on the wall or would
// touch another one.
Element* ErzeugeElement(RoomManager& editor, Wand& wall, Brimova_Bauteil kind, const Decimal& along);

// Gives the room a heater on an outer wall, a window above it and a door to the next room, unless it has any. What has
// no room is left out, and so is the heater where the user wants none.
void AutomatischeElementlogikFuerRaum(RoomManager& editor, Raum& room);
