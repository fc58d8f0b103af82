#pragma once

#include <span>

#include "editor/RoomManager.h"
#include "plan/Plan.h"

class Wand;

std::string Names(const std::vector<Raum*>& rooms);  // "Küche, Flur"

// Changes the rooms of the current storey after a drawing gesture or a typed length.

// Ends a drawing gesture: its cells and all rooms that it has crossed become one room, or the cells alone a new one.
// The crossed room with the lowest number remains, with its properties, and is chosen. `crossed` is in the order of the
// gesture. An `error` of the gesture is shown along with the result.
bool Raumunterteilung(RoomManager& editor, std::span<const PlanRect> cells, const std::vector<Raum*>& crossed,
                      const std::optional<I18n_String>& error = {});

// Gives a wall the typed length, by letting its room grow or shrink in the direction that the user has chosen.
bool RaumVerlaengernVerkuerzen(RoomManager& editor, Wand& wall, const Decimal& length, WandAusrichtung towards);
