#pragma once

#include "editor/RoomManager.h"

// Working on one storey after the other. 1 is the ground floor, cellars are 0 and below.

// Shows another storey, which is made if the house has none of this number, and chooses a room there. The one that is
// left goes if it has no rooms and there are none beyond it. By force also the one that is shown.
void SetEtage(RoomManager& editor, int number, bool force = false);

// Copies the rooms of the current storey to the one above, in place of those that it has, and goes there. Only where it
// had some this is a step that can be taken back.
bool KopiereRaumHelper(RoomManager& editor);

// Whether the current storey stays, though empty: there are rooms beyond it, higher up or deeper in the cellar.
bool LeadsToOthers(const RoomManager& editor);

// Deletes all rooms of the current storey. It is no step that can be taken back.
bool DeleteFloor(RoomManager& editor);
