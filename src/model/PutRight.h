#pragma once

#include "data/Transaction.h"

class Angrenzungen;
class Haus;

// In every house rooms, heaters, circuits and the boiler agree: a room is in a circuit, in none twice and in that of
// each of its heaters, and the boiler stands in the one boiler room. What the user does keeps to that. But older files
// may not, nor what a step back leaves where the user has gone on since.

// Adds what is missing for it. What the user has entered stays as far as it can.
void PutRight(Haus& house);

// Whether a heater stands where another one did.
bool StandsInPlaceOf(const Record& made, const Record& gone);

// Takes a step back, with what lay behind the walls before it, and puts right what no longer fits.
void TakeBack(Haus& house, const Changes& step, Angrenzungen* adjoining);
