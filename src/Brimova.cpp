#include "Brimova.h"

#include "ui/popups/UserMessages.h"

namespace Brimova {

AppOptions Options() { return {.name = "Brimova"}; }

void Open(App& app) {
    Messages::ToUser = std::make_unique<UserMessages>();
    app.Open("scene");
}

}
