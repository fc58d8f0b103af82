#pragma once

#include <span>

#include "editor/RoomManager.h"
#include "plan/Plan.h"

class Wand;

std::string Names(const std::vector<Raum*>& rooms);  // "Küche, Flur"

// What a drawing gesture or a typed length makes of the rooms of the current storey.

// A drawing gesture has ended. Its cells become a new room, or make the one room larger that it has crossed; several
// become one, with the cells. The rooms stand in the order in which they were touched; that with the lowest number
// stays, and is chosen. An error of the gesture is told along with what it has done.
bool Raumunterteilung(RoomManager& editor, std::span<const PlanRect> cells, const std::vector<Raum*>& crossed,
                      const std::optional<I18n_String>& error = {});

// The user has typed the length of a wall and chosen the side towards which its room shall grow or shrink.
bool RaumVerlaengernVerkuerzen(RoomManager& editor, Wand& wall, const Decimal& length, WandAusrichtung towards);
