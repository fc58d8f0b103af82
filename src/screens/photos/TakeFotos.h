#pragma once

#include <functional>

#include "data/Projekt.h"
#include "engine/base/Event.h"

// Opens the camera, and stores its pictures as photos of this project and section, one after the other, even if the
// user leaves the project meanwhile. The user is told which pictures could not be read or stored. `taken` is called
// after the last picture, if `taker` still exists.
void TakeFotos(Listener& taker, Ref<Projekt> project, ProgrammKontext section, std::function<void()> taken);

// Raised after each stored photo. Any screen that shows photos can be open then, as the user may have moved on.
inline Event<> FotosTaken;
