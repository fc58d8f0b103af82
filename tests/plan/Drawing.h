#pragma once

#include <string>

#include "plan/Join.h"

// Plans drawn as lines of text, the highest one first.

// Where cells of the size 2 m lie on the grid: from middle of wall to middle of wall.
inline PlanRect At(int column, int row) {
    const Decimal cell = 2.1_d;
    return {column * cell, (column + 1) * cell, row * cell, (row + 1) * cell};
}

// The room of all cells that hold the letter, joined one after the other.
inline PlanRoom Draw(const std::vector<std::string>& rows, char letter = 'x') {
    PlanRoom room;
    for (std::size_t row = 0; row < rows.size(); ++row)
        for (std::size_t column = 0; column < rows[row].size(); ++column)
            if (rows[row][column] == letter) Join(room, Cell(At(int(column), int(rows.size() - 1 - row))));
    return room;
}
