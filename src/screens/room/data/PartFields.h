#pragma once

#include "engine/scene/Component.h"

class Oeffnung;
class Wand;

// What walls, windows and doors have in common: their kind, what lies behind them and their U-value, and the size of
// windows and doors, which must fit on their wall. The property screens and the rows of the table have fields of the
// same names.
namespace PartFields {

void Bind(Component& screen, Wand& wall);
void Bind(Component& screen, Oeffnung& opening);
void BindSize(Component& screen, Oeffnung& opening);  // alone, for templates

}
