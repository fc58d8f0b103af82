#pragma once

#include <functional>

#include "base/EnumClasses.h"
#include "engine/base/Listener.h"

// Opens the camera, and stores what it takes as photos of the open project, in this section. The user is told what
// could not be read or stored. `taken` is called afterwards, if the taker is still there.
void TakeFotos(Listener& taker, ProgrammKontext section, std::function<void()> taken);
