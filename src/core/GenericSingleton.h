#pragma once

#include "engine/scene/Scene.h"

// Base of components of which the scene has one. A second one destroys its object.
//     class GameLoop : public GenericSingleton<GameLoop>
// An OnCreate of their own calls this one first.
template <class T>
class GenericSingleton : public Component {
public:
    // Made when it is missing.
    static Ref<T> Instance() {
        if (const Ref<T> present = Existing()) return present;
        return Scene::New(KindOf<T>().Name)->template Add<T>();
    }
    // None when it is missing.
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
    static bool IsAlive() { return s_instance && s_instance->LifeOf()->Hears; }

    static inline Ref<T> s_instance;
};
