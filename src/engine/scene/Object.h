#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/base/Property.h"
#include "engine/base/Vector.h"

class Component;
class Kind;
class Object;
struct Template;

template <class T>
const Kind& KindOf();

enum class Keep { Local, World };  // what stays when an object gets another parent
enum class Shown { All, Only };    // whether look-ups see hidden objects

// Says where an object stands when that follows from something else: the rect of a UI object. The component that is one
// places its object from the moment it stands on it, before OnCreate.
class Placement {
public:
    virtual void Settle() = 0;  // tells PlaceChanged if the object, or one above it, has moved since
    virtual vec3 LocalPosition() = 0;
    virtual void SetLocalPosition(vec3 position) = 0;
    virtual void ParentChanged() = 0;
    virtual void ChildrenChanged() = 0;    // as OnChildren, but also while the tree is being made or hidden
    virtual void ComponentsChanged() = 0;  // one was added, taken away or switched

protected:
    ~Placement() = default;
};

// A thing in the scene: a name, a place, children, and components that do the work. Owned by the scene; everybody else
// holds a Ref<Object>.
class Object : public Listener {
public:
    std::string Name;
    std::string Tag;
    Property<int> Layer{*this, &Object::LayerChanged, 0};
    Property<bool> Active{*this, &Object::ActiveChanged, true};
    bool ActiveInScene() const { return m_activeInScene; }  // it and all its parents are active
    bool Destroyed() const { return !LifeOf()->Hears; }

    // --- Tree
    Ref<Object> Parent() const { return m_parent; }
    // Below a destroyed object it is destroyed as well.
    void SetParent(Ref<Object> parent, Keep keep);
    std::vector<Ref<Object>> Children() const;  // a copy: the loop over it may change the tree
    int ChildCount() const { return int(m_children.size()); }
    Ref<Object> Child(int index) const { return m_children.at(index); }
    int Index() const;
    void MoveTo(int index);
    bool IsBelow(const Object& other) const;  // or the same

    // --- Its parts, by path. The path may begin anywhere below, if only one part there has it: a name is often enough.
    Ref<Object> Find(std::string_view path) const;  // an error names what is missing
    template <class T>
    Ref<T> Find(std::string_view path) const;
    Ref<Object> TryFind(std::string_view path) const;  // for parts that not every template has: else none
    template <class T>
    Ref<T> TryFind(std::string_view path) const;

    // --- Look-ups; what is not found is none or empty
    template <class T>
    Ref<T> Get() const;
    template <class T>
    std::vector<Ref<T>> GetAll() const;
    template <class T>
    Ref<T> Add();
    template <class T>
    Ref<T> GetOrAdd();
    template <class T>
    Ref<T> Below(Shown shown = Shown::All) const;
    template <class T>
    std::vector<Ref<T>> AllBelow(Shown shown = Shown::All) const;
    template <class T>
    Ref<T> Above() const;
    Ref<Component> Add(const Kind& kind);

    // --- Place: in the world, and in the parent
    vec3 Position() const;
    void SetPosition(vec3 position);
    quat Turn() const;
    void SetTurn(quat turn);
    vec3 Scale() const;
    vec3 LocalPosition() const;
    void SetLocalPosition(vec3 position);
    void SetLocalTurn(quat turn);
    void SetLocalScale(vec3 scale);
    vec3 Angles() const;  // degrees about x, y, z, from 0 to 360
    void SetAngles(vec3 degrees);
    vec3 LocalAngles() const;
    void SetLocalAngles(vec3 degrees);

    vec3 Forward() const { return Turn() * vec3(0, 0, 1); }
    void TurnAbout(vec3 point, vec3 axis, float degrees);

    const mat4& ToWorld() const;
    vec3 ToWorld(vec3 localPoint) const { return ToWorld() * vec4(localPoint, 1); }
    vec3 ToLocal(vec3 worldPoint) const;

    // For components that place their object, and for the ones that draw.
    Placement* PlacedBy() const { return m_placement; }
    void PlaceChanged();
    const std::vector<Component*>& Components() const { return m_components; }
    const std::vector<Object*>& ChildObjects() const { return m_children; }
    Object* ParentObject() const { return m_parent; }

    Object() = default;
    ~Object() override;

private:
    friend class SceneTree;
    friend class Component;

    Object* At(std::string_view path) const;
    std::vector<Object*> PartsAt(std::string_view path) const;
    [[noreturn]] void Lacks(std::string_view path, const std::type_info& part) const;
    template <class T>
    void Collect(std::vector<Ref<T>>& found, Shown shown, bool first) const;
    void ActiveChanged();
    void LayerChanged();
    void RefreshActive();
    void TellOfChildren();

    Object* m_parent = nullptr;
    std::vector<Object*> m_children;
    std::vector<Component*> m_components;
    Placement* m_placement = nullptr;

    vec3 m_position{0};
    quat m_turn{1, 0, 0, 0};
    vec3 m_scale{1};
    mutable mat4 m_world{1};
    mutable bool m_worldIsOld = true;

    bool m_activeInScene = true;
    bool m_building = false;  // its tree is being made: no callbacks yet
};

// A point on the way from a to b; the share is limited to 0 to 1.
vec3 Blend(vec3 a, vec3 b, float share);
quat Blend(quat a, quat b, float share);
// Turns about z, then x, then y.
quat TurnOf(vec3 degrees);
vec3 AnglesOf(quat turn);
quat TurnTowards(vec3 direction, vec3 up = {0, 1, 0});

#include "engine/scene/Component.h"

template <class T>
Ref<T> Object::Get() const {
    for (Component* component : m_components)
        if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> Object::GetAll() const {
    std::vector<Ref<T>> all;
    for (Component* component : m_components)
        if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
    return all;
}

template <class T>
Ref<T> Object::Find(std::string_view path) const {
    if (const Ref<T> part = TryFind<T>(path)) return part;
    Lacks(path, typeid(T));
}

template <class T>
Ref<T> Object::TryFind(std::string_view path) const {
    const Ref<Object> object = TryFind(path);
    return object ? object->Get<T>() : nullptr;
}

template <class T>
Ref<T> Object::Add() {
    return static_cast<T*>(Add(KindOf<T>()).Raw());
}

template <class T>
Ref<T> Object::GetOrAdd() {
    const Ref<T> present = Get<T>();
    return present ? present : Add<T>();
}

template <class T>
void Object::Collect(std::vector<Ref<T>>& found, Shown shown, bool first) const {
    if (shown == Shown::Only && !m_activeInScene) return;
    for (Component* component : m_components)
        if (T* match = dynamic_cast<T*>(component)) {
            found.push_back(match);
            if (first) return;
        }
    for (const Object* child : m_children) {
        child->Collect(found, shown, first);
        if (first && !found.empty()) return;
    }
}

template <class T>
Ref<T> Object::Below(Shown shown) const {
    std::vector<Ref<T>> found;
    Collect(found, shown, true);
    return found.empty() ? nullptr : found.front();
}

template <class T>
std::vector<Ref<T>> Object::AllBelow(Shown shown) const {
    std::vector<Ref<T>> found;
    Collect(found, shown, false);
    return found;
}

template <class T>
Ref<T> Object::Above() const {
    for (const Object* object = this; object; object = object->m_parent)
        if (const Ref<T> found = object->Get<T>()) return found;
    return nullptr;
}
