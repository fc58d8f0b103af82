#include "engine/scene/SceneTree.h"

#include <algorithm>

#include "engine/base/DevLog.h"
#include "engine/scene/RoutineRun.h"
#include "engine/scene/Scene.h"

SceneTree& SceneTree::Get() {
    static SceneTree tree;
    return tree;
}

void ReportCallback(const Component& component, const char* callback) {
    Scene::Report(component.Name() + ", " + component.KindOfThis().Name + "::" + callback);
}

// --- Making

Object* SceneTree::NewObject(std::string name) {
    auto* object = new Object;
    object->Name = std::move(name);
    m_roots.push_back(object);
    return object;
}

// Adds a component to an object, preceded by the components that its kind requires and the object lacks.
Component* SceneTree::Make(Object& object, const Kind& kind) {
    for (const Kind* required : kind.Required())
        if (!std::any_of(object.m_components.begin(), object.m_components.end(),
                         [&](const Component* present) { return required->Matches(*present); }))
            Make(object, *required);
    Component* component = kind.Make();
    component->m_object = &object;
    component->m_kind = &kind;
    object.m_components.push_back(component);
    if (Placement* placement = kind.PlacementOf(*component)) object.m_placement = placement;
    if (object.m_placement) object.m_placement->ComponentsChanged();
    return component;
}

Component* SceneTree::AddComponent(Object& object, const Kind& kind) {
    const std::size_t before = object.m_components.size();
    Component* const added = Make(object, kind);
    const std::vector<Component*> components(object.m_components.begin() + before, object.m_components.end());
    if (object.m_building) return added;  // Finish() will call OnCreate
    for (Component* component : components) {
        if (!component->LifeOf()->IsAlive) continue;  // destroyed by the OnCreate of a component before it
        component->m_created = true;
        Guarded(*component, "OnCreate", [&] { component->OnCreate(); });
    }
    for (Component* component : components) component->RefreshRunning();
    return added;
}

Object* SceneTree::Build(const Template& original) {
    auto build = [this](auto& self, const Template& part, Object* parent) -> Object* {
        auto* object = new Object;
        object->m_building = true;
        object->Name = part.Name;
        object->Tag = part.Tag;
        object->m_parent = parent;
        (parent ? parent->m_children : m_roots).push_back(object);
        object->Layer = part.Layer;
        object->Active = part.Active;
        object->m_activeInScene = part.Active && (!parent || parent->m_activeInScene);
        object->m_position = part.At;
        object->m_turn = RotationOf(part.Turn);
        object->m_scale = part.Scale;
        for (const Kind* kind : part.Components) Make(*object, *kind);
        for (const Template& child : part.Children) self(self, child, object);
        return object;
    };
    Object* const root = build(build, original, nullptr);
    SetProperties(original, *root);
    return root;
}

void SceneTree::SetProperties(const Template& original, Object& object) {
    auto componentOf = [&](const Kind& kind) -> Component& {
        for (Component* component : object.m_components)
            if (kind.Matches(*component)) return *component;
        throw std::logic_error(object.Name + " has no " + kind.Name);
    };
    for (const Template::Setting& setting : original.Settings) {
        Component& component = componentOf(*setting.Kind);
        if (!setting.Attribute->Read(component, setting.Text))
            DevLog::Warning(setting.Source + ": " + setting.Attribute->Name + "=\"" + setting.Text +
                            "\" can't be read or found");
    }
    for (const Template::Item& item : original.Items) {
        const std::string unread = item.Kind->ReadItem(componentOf(*item.Kind), item.Attributes);
        if (!unread.empty()) DevLog::Warning(item.Source + ": can't take" + unread);
    }
    const auto children = object.m_children;
    for (std::size_t i = 0; i < original.Children.size(); ++i) SetProperties(original.Children[i], *children[i]);
}

void SceneTree::Finish(const std::vector<Object*>& trees, Object* parent) {
    const auto create = [](Component& component) {
        if (component.m_created) return;
        component.m_created = true;
        Guarded(component, "OnCreate", [&] { component.OnCreate(); });
    };
    for (Object* tree : trees) ForEachBelow(*tree, create);
    for (Object* tree : trees) {
        if (parent) tree->SetParent(parent, Keep::Local);
        auto built = [](auto& self, Object& object) -> void {
            object.m_building = false;
            for (Object* child : object.m_children) self(self, *child);
        };
        built(built, *tree);
    }
    for (Object* tree : trees)
        ForEachBelow(*tree, [&](Component& component) {
            create(component);  // for components that a parent's OnCreate has added to a child
            component.RefreshRunning();
        });
}

// --- Destroying

void SceneTree::Forget(Component& component, bool now) {
    if (component.m_running) component.Stop();
    if (std::exchange(component.m_created, false))
        Guarded(component, "OnDestroy", [&] { component.OnDestroy(); });  // may destroy the component again
    RoutineRun::EndOn(component, true);
    component.LifeOf()->IsAlive = false;
    if (now) component.LifeOf()->Readable = false;
}

void SceneTree::Destroy(Object& object, bool now) {
    if (object.Destroyed()) return;
    const auto forget = [&](Component& component) {
        if (component.LifeOf()->IsAlive) Forget(component, now);
    };
    ForEachBelow(object, forget);
    if (object.Destroyed()) return;  // one of the callbacks has destroyed the object
    Object* const parent = object.m_parent;
    std::erase(SiblingsOf(object), &object);
    auto bury = [&](auto& self, Object& part) -> void {
        if (part.Destroyed()) return;
        part.LifeOf()->IsAlive = false;
        if (now) part.LifeOf()->Readable = false;
        part.m_activeInScene = false;
        m_destroyedObjects.push_back(&part);
        const auto children = part.m_children;
        for (Object* child : children) self(self, *child);
        const auto components = part.m_components;
        for (Component* component : components) forget(*component);  // components that the callbacks above have added
    };
    bury(bury, object);
    if (parent) parent->NotifyChildrenChanged();
    Scene::Redraw();
}

void SceneTree::Destroy(Component& component, bool now) {
    if (!component.LifeOf()->IsAlive) return;
    Forget(component, now);
    Object& object = *component.m_object;
    if (std::erase(object.m_components, &component) == 0) return;  // a callback has destroyed it already
    if (component.KindOfThis().PlacementOf(component)) object.m_placement = nullptr;
    if (object.m_placement) object.m_placement->ComponentsChanged();
    m_destroyedComponents.push_back(&component);
    Scene::Redraw();
}

void SceneTree::FreeDestroyed() {
    auto gone = [](const Component* component) { return !component->LifeOf()->IsAlive; };
    if (m_destroyedObjects.empty() && m_destroyedComponents.empty()) return;
    std::erase_if(m_pending, gone);
    for (auto& started : m_started) std::erase_if(started, gone);
    // Destructors may destroy further objects. Those are deleted in the next frame.
    const auto objects = std::exchange(m_destroyedObjects, {});
    for (Component* component : std::exchange(m_destroyedComponents, {})) delete component;
    for (Object* object : objects)
        for (Component* component : std::exchange(object->m_components, {})) delete component;
    for (Object* object : objects) delete object;
}

// --- Calling

void SceneTree::StartPending() {
    while (!m_pending.empty()) {
        const auto pending = std::exchange(m_pending, {});
        for (Component* component : pending) {
            if (!component->m_running || component->m_started || !component->LifeOf()->IsAlive) continue;
            component->m_started = true;
            for (std::size_t i = 0; i < m_started.size(); ++i)
                if (component->KindOfThis().Overrides(Callback(i))) m_started[i].push_back(component);
            Guarded(*component, "OnStart", [&] { component->OnStart(); });
        }
    }
}

void SceneTree::CallStarted(Callback callback, const char* name, void (Component::*function)()) {
    const std::vector<Component*>& list = m_started.at(std::size_t(callback));
    const std::size_t count = list.size();  // components that start during the loop wait for the next call
    for (std::size_t i = 0; i < count; ++i)
        if (Component* component = list[i]; component->m_running && component->LifeOf()->IsAlive)
            Guarded(*component, name, [&] { (component->*function)(); });
}
