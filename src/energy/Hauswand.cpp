#include "energy/Hauswand.h"

#include "energy/Fensterflaeche.h"

std::vector<Fensterflaeche*> Hauswand::Windows(FensterTyp glazing) const {
    std::vector<Fensterflaeche*> windows;
    for (Fensterflaeche& window : Fenster)
        if (window.FensterTyp == glazing) windows.push_back(&window);
    return windows;
}

Fensterflaeche& Hauswand::AddWindow(FensterTyp glazing, int number) {
    const auto window = std::make_shared<Fensterflaeche>();
    window->ParentWand = this;
    window->FensterTyp = glazing;
    window->SortNum = number;
    window->Take({});
    window->Insert();
    return *window;
}
