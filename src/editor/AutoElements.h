#pragma once

#include "editor/RoomManager.h"

class Element;
class Wand;

// Creates windows, doors and heaters, for the place tool and for the assistant.

// Creates an element with its centre at the position `along` of the wall. Null, and the user is told why, if the
// element would not be on the wall or would touch another one.
Element* ErzeugeElement(RoomManager& editor, Wand& wall, Brimova_Bauteil kind, const Decimal& along);

// Adds a heater on an outer wall, a window above the heater and a door to a neighbouring room: each only if the room
// has none yet and there is space. An unheated room gets no heater.
void AutomatischeElementlogikFuerRaum(RoomManager& editor, Raum& room);
