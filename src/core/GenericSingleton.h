#pragma once

#include "engine/scene/Scene.h"

// Base class of components that exist only once in the scene. A second instance destroys its own object.
//     class GameLoop : public GenericSingleton<GameLoop>
// A derived class that overrides OnCreate calls GenericSingleton::OnCreate first.
template <class T>
class GenericSingleton : public Component {
public:
    // The instance; creates it with an object of its own if it is missing.
    static Ref<T> Instance() {
        if (const Ref<T> present = Existing()) return present;
        return Scene::New(KindOf<T>().Name)->template Add<T>();
    }
    // The instance, or none if it is missing.
    static Ref<T> Existing() {
        if (!IsAlive()) s_instance = Scene::Get<T>();
        return s_instance;
    }

    void OnCreate() override {
        if (!IsAlive())
            s_instance = static_cast<T*>(this);
        else if (s_instance != static_cast<T*>(this))
            Destroy(Host());
    }

private:
    static bool IsAlive() { return s_instance && s_instance->LifeOf()->IsAlive; }

    static inline Ref<T> s_instance;
};
