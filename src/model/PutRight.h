#pragma once

class Haus;

// In every house rooms, heaters, circuits and the boiler agree: a room is in a circuit, in none twice and in that of
// each of its heaters, and the boiler stands in the one boiler room. What the user does keeps to that, but older files
// may not. Adds what is missing for it; what the user has entered stays as far as it can.
void PutRight(Haus& house);
