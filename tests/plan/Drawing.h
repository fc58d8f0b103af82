#pragma once

#include <string>

#include "plan/Join.h"
#include "plan/Move.h"
#include "plan/Outline.h"

// Plans drawn as lines of text, from top to bottom, for tests.

// The rectangle of a cell between the centre lines of its walls. Inside, a cell measures 2 x 2 m.
inline PlanRect At(int column, int row) {
    const Decimal cell = 2.1_d;
    return {column * cell, (column + 1) * cell, row * cell, (row + 1) * cell};
}

// The room that consists of all cells with this letter.
inline PlanRoom Draw(const std::vector<std::string>& rows, char letter = 'x') {
    PlanRoom room;
    for (std::size_t row = 0; row < rows.size(); ++row)
        for (std::size_t column = 0; column < rows[row].size(); ++column)
            if (rows[row][column] == letter) Join(room, Cell(At(int(column), int(rows.size() - 1 - row))));
    return room;
}

// Gives new walls their identifiers, as storing the plan does.
inline void Name(std::vector<PlanRoom>& plan) {
    for (PlanRoom& room : plan)
        for (PlanWall& wall : room.Walls)
            if (wall.Id.Empty()) wall = {Guid::New(), wall.Side, wall.Line, wall.Low, wall.High};
}

// A U-shaped room whose upper parts are 14 cm apart: between them, the end of a wall reaches into the room.
inline PlanRoom DrawWallEnd() {
    std::vector<PlanRoom> plan{Draw({"x x", "xxx"})};
    Name(plan);
    const auto beside = std::ranges::find_if(
        plan[0].Walls, [](const PlanWall& wall) { return wall.Side == WandAusrichtung::rechts && wall.Line == 2.1_d; });
    Move(plan, Guid(beside->Id), 4.06_d);
    return plan[0];
}

// Turns the plan by 90° to the left.
inline void Turn(std::vector<PlanRoom>& plan) {
    for (PlanRoom& room : plan)
        for (PlanWall& wall : room.Walls) {
            if (wall.AlongX())
                wall.Line = -wall.Line;
            else
                std::swap(wall.Low = -wall.Low, wall.High = -wall.High);
            wall.Side = invertWandausrichtung(convertWandausrichtung2GraphRichtung(wall.Side));
        }
}

// One line a room, with the walls in the order of its outline: side, line and both ends in millimetres.
inline std::string Text(const std::vector<PlanRoom>& plan) {
    std::string text;
    for (const PlanRoom& room : plan) {
        for (const PlanWall& wall : Trace(room.Walls).Walls) {
            text += "?lrou"[int(wall.Side)];  // links, rechts, oben, unten
            for (const Decimal& number : {wall.Line, wall.Low, wall.High})
                text += ' ' + std::to_string(int(number * 1000));
            text += ", ";
        }
        text += '\n';
    }
    return text;
}
