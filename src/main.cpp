#include <exception>
#include <iostream>

#include "Brimova.h"

int main() {
    try {
        App app(Brimova::Options());
        Brimova::Open(app);
        app.Run();
    } catch (const std::exception& error) {
        std::cerr << "Brimova cannot run: " << error.what() << "\n";
        return 1;
    }
}
