#pragma once

#include "editor/RoomManager.h"
#include "plan/Refusal.h"

class Element;

// Deleting rooms and what stands on their walls.

// Why the storey may not lose all its rooms: the next one, seen from the ground floor, has some.
std::optional<Refusal> MustKeepRooms(const Haus& house, int storey);
// Refuses it when it would, and tells the user. False then.
bool MayLoeschen(RoomManager& editor, std::size_t rooms);

// As one step that can be taken back.
bool LoescheRaeume(RoomManager& editor, const std::vector<Raum*>& rooms);

// Those that are still there, without the boiler room, which stays.
std::vector<Raum*> Deletable(const std::vector<Ref<Raum>>& marked);
bool HasBoilerRoom(const std::vector<Ref<Raum>>& rooms);

// The same for those that the user has marked. Tells what has gone.
void LoescheMarkierte(RoomManager& editor, const std::vector<Ref<Raum>>& marked);

bool LoescheElement(RoomManager& editor, Element& element);
