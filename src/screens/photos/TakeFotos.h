#pragma once

#include <functional>

#include "data/Projekt.h"
#include "engine/base/Event.h"

// Opens the camera, and stores what it takes as photos of this project, in this section, each as soon as it is ready:
// also when the user has left the project meanwhile. He is told what could not be read or stored. `taken` is called
// after the last one, if the taker is still there.
void TakeFotos(Listener& taker, Ref<Projekt> project, ProgrammKontext section, std::function<void()> taken);

// After each of them: the user may be on another screen by then, or have turned the device.
inline Event<> FotosTaken;
