#pragma once

#include <algorithm>
#include <array>

#include "engine/scene/Kind.h"
#include "engine/scene/Template.h"

// Owns all objects and components, and calls the components' callbacks. Internal to scene/.
class SceneTree {
public:
    static SceneTree& Get();

    Object* NewObject(std::string name);
    Component* AddComponent(Object& object, const Kind& kind);
    Object* Build(const Template& original);
    // Completes trees made by Build: calls OnCreate, attaches the trees to the parent, then activates their components.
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

    // Calls `function` for each component of an object and its descendants: children before parents, components in the
    // order of the template. Includes components that `function` adds to the current object, skips destroyed ones.
    template <class Function>
    static void ForEachBelow(Object& object, Function function) {
        const auto children = object.m_children;
        for (Object* child : children) ForEachBelow(*child, function);
        const std::vector<Component*>& components = object.m_components;
        for (std::size_t i = 0; i < components.size() && !object.Destroyed();) {
            Component* const component = components[i];
            function(*component);
            // If `function` has destroyed the component, the next one is now at index i.
            const auto place = std::find(components.begin(), components.end(), component);
            if (place != components.end()) i = std::size_t(place - components.begin()) + 1;
        }
    }

    std::vector<Object*> m_roots;
    std::vector<Component*> m_pending;                 // active, OnStart not yet called
    std::array<std::vector<Component*>, 3> m_started;  // index: Callback::FixedStep, Frame, LateFrame
    std::vector<Object*> m_destroyedObjects;
    std::vector<Component*> m_destroyedComponents;
};

void ReportCallback(const Component& component, const char* callback);

// Runs a callback of a component. An exception is logged and does not affect other callbacks.
template <class Function>
void Guarded(const Component& component, const char* callback, Function function) {
    try {
        function();
    } catch (...) {
        ReportCallback(component, callback);
    }
}
