#pragma once

#include "editor/RoomManager.h"

// Switches, copies and clears storeys. Number 1 is the ground floor, cellars are 0 and below.

// Switches to a storey, which is created if it is missing, and chooses a room on it. The previous storey is deleted if
// it is no longer needed (`Geschoss::IsNeeded`). `force` also accepts the current storey, to create it.
void SetEtage(RoomManager& editor, int number, bool force = false);

// Copies the rooms of the current storey to the one above, replaces the rooms there, and switches to it. Can be undone
// only if rooms were replaced.
bool KopiereRaumHelper(RoomManager& editor);

// Whether storeys beyond the current one, seen from the ground floor, have rooms: then it is needed even without rooms.
bool HasRoomsBeyond(const RoomManager& editor);

// Deletes all rooms of the current storey, with its undo steps: they cannot be restored.
bool DeleteFloor(RoomManager& editor);
