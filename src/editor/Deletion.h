#pragma once

#include "editor/RoomManager.h"
#include "plan/Refusal.h"

class Element;

// Deletes rooms, and elements on their walls.

// Why a storey must keep a room: the next storey, seen from the ground floor, has rooms. Empty if it may lose all.
std::optional<Refusal> MustKeepRooms(const Haus& house, int storey);
// Whether the current storey may lose this number of rooms. If not, the user is told why.
bool MayLoeschen(RoomManager& editor, std::size_t rooms);

// Deletes rooms as one undo step.
bool LoescheRaeume(RoomManager& editor, const std::vector<Raum*>& rooms);

// The marked rooms that still exist, except the boiler room, which cannot be deleted.
std::vector<Raum*> Deletable(const std::vector<Ref<Raum>>& marked);
bool HasBoilerRoom(const std::vector<Ref<Raum>>& rooms);

// Deletes the marked rooms except the boiler room, and tells the user which ones were deleted.
void LoescheMarkierte(RoomManager& editor, const std::vector<Ref<Raum>>& marked);

bool LoescheElement(RoomManager& editor, Element& element);
