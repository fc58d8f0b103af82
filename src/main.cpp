#include <exception>
#include <iostream>

#include "Brimova.h"
#include "engine/app/Window.h"
#include "engine/device/Paths.h"

namespace {

int Fail(const std::string& why) {
    std::cerr << why << "\n";
    Window::Tell("Brimova", why);
    return 1;
}

}

int main() {
    try {
        App app(Brimova::Options());
        Brimova::Open(app);
        app.Run();
    } catch (const Paths::InUse&) {
        return Fail("Brimova ist schon geöffnet. / Brimova is already open.");
    } catch (const Window::NoScreen& error) {
        return Fail(std::string("Brimova findet keinen Bildschirm. / Brimova finds no screen: ") + error.what());
    } catch (const std::exception& error) {
        return Fail(std::string("Brimova musste beendet werden. / Brimova had to stop: ") + error.what());
    }
}
