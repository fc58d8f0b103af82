#pragma once

#include "data/Record.h"
#include "engine/world/Layers.h"

// The kinds of things in a captured house, and their layers, so that a camera can leave a kind out. The heat generator
// is drawn on the layer of the heaters.
namespace Seen {
constexpr int Raum = 20, Wand = 21, Decke = 22, Fenster = 23, Tuer = 24, Heizung = 25, Waermeerzeuger = 26,
              Leitung = 27, Beschriftung = 28;
}

// The result of a hit test: the record, and the point where the ray has hit it.
struct Picked {
    Record* HitRecord = nullptr;  // null: nothing was hit
    vec3 Point{0};

    explicit operator bool() const { return HitRecord; }
    template <class R>
    R* As() const {
        return dynamic_cast<R*>(HitRecord);
    }
};

// Hit test in the current view: returns the nearest record that the ray hits, of the given kinds.
//
//     Pick(camera->Ray(pixel), Only(Seen::Raum, Seen::Tuer)).As<Tuer>()
//
// On the plan, the touch area of a symbol is at least 44 canvas units wide and high, except in a narrow room. Symbols
// take precedence over walls, walls over rooms, and walls of the chosen room over other walls.
Picked Pick(const Ray& ray, Layers kinds);
