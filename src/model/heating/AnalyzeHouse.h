#pragma once

#include "model/Haus.h"

// What the pipes of a house depend on: its cellars, and which storeys have heaters. Storeys are given by their number:
// 1 is the ground floor, cellars are 0 and below.
namespace AnalyzeHouse {

int CellarCount(const Haus& house);  // cellars with rooms
// Position of a storey in a list that begins with the lowest cellar.
int ConvertGeschossNumberToListIndex(const Haus& house, int storey);

int MaxHeater(const Haus& house, int storey);  // number of heaters in a storey
int MaxHeaterEtage(const Haus& house);         // the highest storey with heaters; 0 if they are all further below
int MinHeaterEtage(const Haus& house);         // the lowest storey with heaters; 1 if there are no heaters

}
