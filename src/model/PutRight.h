#pragma once

class Haus;

// Restores the rules between rooms, heaters, circuits and boiler, which a house may break when it has been read from an
// older file or a step has been undone: each room belongs to a circuit, to none twice, and to the circuit of each of
// its heaters; the boiler stands in the only boiler room. What the user has entered stays as far as possible.
void PutRight(Haus& house);
