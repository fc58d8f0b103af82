#pragma once

#include "engine/app/App.h"

// The app, put together from its folders: for main() and for the driver, which uses it without a window.
namespace Brimova {

AppOptions Options();
void Open(App& app, const std::string& scene = "scene");

}
