#include "Brimova.h"

namespace Brimova {

AppOptions Options() { return {.name = "Brimova"}; }

void Open(App& app) { app.Open("scene"); }

}
