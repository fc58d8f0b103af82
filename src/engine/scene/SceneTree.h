#pragma once

#include <algorithm>
#include <array>

#include "engine/scene/Kind.h"
#include "engine/scene/Template.h"

// Owns all objects and components, and calls the components. Only scene/ itself uses it.
class SceneTree {
public:
    static SceneTree& Get();

    Object* NewObject(std::string name);
    Component* AddComponent(Object& object, const Kind& kind);
    Object* Build(const Template& original);
    // Calls OnCreate in the new trees, places them below the parent, and then lets them become active.
    void Finish(const std::vector<Object*>& trees, Object* parent = nullptr);

    void Destroy(Object& object, bool now);
    void Destroy(Component& component, bool now);
    void FreeDestroyed();

    void Activated(Component& component) {
        if (!component.m_started) m_pending.push_back(&component);
    }
    void StartPending();
    void CallStarted(Callback callback, const char* name, void (Component::*function)());

    template <class Function>
    void ForEach(Function function) const {
        const auto roots = m_roots;
        for (Object* root : roots) ForEachBelow(*root, function);
    }
    std::vector<Object*>& SiblingsOf(const Object& object) {
        return object.m_parent ? object.m_parent->m_children : m_roots;
    }
    const std::vector<Object*>& Roots() const { return m_roots; }

private:
    Component* Make(Object& object, const Kind& kind);
    void SetProperties(const Template& original, Object& object);
    void Forget(Component& component, bool now);

    // Children before parents, components as written, those included that are added meanwhile. What is destroyed
    // meanwhile is passed over; its memory stays until the end of the frame.
    template <class Function>
    static void ForEachBelow(Object& object, Function function) {
        const auto children = object.m_children;
        for (Object* child : children) ForEachBelow(*child, function);
        const std::vector<Component*>& components = object.m_components;
        for (std::size_t i = 0; i < components.size() && !object.Destroyed();) {
            Component* const component = components[i];
            function(*component);
            // One that has been destroyed leaves its place to the next.
            const auto place = std::find(components.begin(), components.end(), component);
            if (place != components.end()) i = std::size_t(place - components.begin()) + 1;
        }
    }

    std::vector<Object*> m_roots;
    std::vector<Component*> m_pending;                 // active, but not started
    std::array<std::vector<Component*>, 3> m_started;  // by Callback::FixedStep to LateFrame, as they started
    std::vector<Object*> m_destroyedObjects;
    std::vector<Component*> m_destroyedComponents;
};

void ReportCallback(const Component& component, const char* callback);

// Runs a callback of a component; an error ends this one only.
template <class Function>
void Guarded(const Component& component, const char* callback, Function function) {
    try {
        function();
    } catch (...) {
        ReportCallback(component, callback);
    }
}
