#pragma once

#include "data/Record.h"
#include "engine/world/Layers.h"

// The kinds of things in a captured house. Each is shown on a layer of its own, so a camera can leave it out.
namespace Seen {
constexpr int Raum = 20, Wand = 21, Decke = 22, Fenster = 23, Tuer = 24, Heizung = 25, Waermeerzeuger = 26,
              Leitung = 27, Beschriftung = 28;
}

// A record that was met, and where.
struct Picked {
    Record* What = nullptr;  // none: nothing
    vec3 Point{0};

    explicit operator bool() const { return What; }
    template <class R>
    R* As() const {
        return dynamic_cast<R*>(What);
    }
};

// The nearest record that the ray meets in the view that is shown, of the kinds that count:
//
//     Pick(camera->Ray(pixel), Only(Seen::Raum, Seen::Tuer)).As<Tuer>()
//
// On the plan a finger needs room: symbols are met from 22 units away, and come before rooms. So do walls, if they
// count, and those of the chosen room come first.
Picked Pick(const Ray& ray, Layers kinds);
