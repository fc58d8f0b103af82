#pragma once

#include "engine/app/App.h"

// Assembles the app from its libraries: for main(), and for tests and tools that run it without a window.
namespace Brimova {

AppOptions Options();
void Open(App& app, const std::string& scene = "scene");

}
