#pragma once

#include <functional>

#include "data/Projekt.h"

// Opens the camera, and stores what it takes as photos of this project, in this section. The user is told what
// could not be read or stored. `taken` is called afterwards, if the taker is still there.
void TakeFotos(Listener& taker, Ref<Projekt> project, ProgrammKontext section, std::function<void()> taken);
