#include <csignal>
#include <cstdlib>
#include <exception>
#include <iostream>

#include "Brimova.h"
#include "base/I18n.h"
#include "engine/app/Window.h"
#include "engine/device/Paths.h"
#include "engine/device/Preferences.h"

namespace {

// The language for error messages at the start: the one in the settings, else the language of the desktop.
int Language() {
    const char* desktop = nullptr;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (!desktop || !*desktop) desktop = std::getenv(name);
    const int otherwise = desktop && std::string_view(desktop).starts_with("en") ? 1 : 0;
    try {
        return Preferences::Get("Language", otherwise);
    } catch (const std::exception&) {  // the data folder cannot be used, so there are no settings
        return otherwise;
    }
}

int Fail(const I18n_String& why, const std::string& detail = "") {
    I18n_String::Language = Language();
    const std::string text = why.Text() + (detail.empty() ? "" : "\n\n" + detail);
    std::cerr << text << "\n";
    Window::Tell("Brimova", text);
    return 1;
}

}

int main() {
    // Writing to a closed standard error must not end the app. An empty handler, as child processes such as the browser
    // would inherit SIG_IGN.
    std::signal(SIGPIPE, [](int) {});
    try {
        App app(Brimova::Options());
        Brimova::Open(app);
        app.Run();
    } catch (const Paths::InUse&) {
        return Fail({"Brimova ist schon geöffnet.", "Brimova is already open."});
    } catch (const Window::NoScreen& error) {
        return Fail({"Brimova findet keinen Bildschirm.", "Brimova finds no screen."}, error.what());
    } catch (const Paths::NotWritable& error) {
        return Fail({"Brimova kann nicht in den Ordner schreiben, in dem Ihre Projekte liegen:",
                     "Brimova cannot write to the folder that holds your projects:"},
                    error.what());
    } catch (const std::exception& error) {
        return Fail({"Brimova musste beendet werden.", "Brimova had to stop."}, error.what());
    }
}
