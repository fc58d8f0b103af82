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

enum class Keep { Local, World };  // the position that SetParent preserves
enum class Shown { All, Only };    // whether look-ups include hidden objects, or shown ones only

// Interface for a component that computes the position of its object, as Rect does for UI objects. In effect as soon as
// the component has been added, before OnCreate.
class Placement {
public:
    virtual void Settle() = 0;  // updates the position; calls Object::PlaceChanged if it has changed
    virtual vec3 LocalPosition() = 0;
    virtual void SetLocalPosition(vec3 position) = 0;
    virtual void ParentChanged() = 0;
    virtual void ChildrenChanged() = 0;    // as Component::OnChildren, but also while the tree is being built
    virtual void ComponentsChanged() = 0;  // a component was added, removed, enabled or disabled

protected:
    ~Placement() = default;
};

// A node of the scene tree: a name, a position, children, and components that define its behaviour. The scene owns all
// objects; other code refers to them by Ref<Object>.
class Object : public Listener {
public:
    std::string Name;
    std::string Tag;
    Property<int> Layer{*this, &Object::LayerChanged, 0};
    Property<bool> Active{*this, &Object::ActiveChanged, true};
    bool ActiveInScene() const { return m_activeInScene; }  // whether the object and all its ancestors are active
    bool Destroyed() const { return !LifeOf()->IsAlive; }

    // --- Tree
    Ref<Object> Parent() const { return m_parent; }
    // Without a parent the object becomes a root. If the new parent has been destroyed, the object is destroyed, too.
    void SetParent(Ref<Object> parent, Keep keep);
    std::vector<Ref<Object>> Children() const;  // a copy, so a loop over it may change the tree
    int ChildCount() const { return int(m_children.size()); }
    Ref<Object> Child(int index) const { return m_children.at(index); }
    int Index() const;
    void MoveTo(int index);
    bool IsBelow(const Object& other) const;  // true for the object itself, too

    // --- Descendants by path, as "Row/Title". The path may begin below any descendant if only one object matches:
    // often a name is enough.
    Ref<Object> Find(std::string_view path) const;  // throws an error that names the missing path
    template <class T>
    Ref<T> Find(std::string_view path) const;
    Ref<Object> TryFind(std::string_view path) const;  // none if missing or ambiguous; for optional parts
    template <class T>
    Ref<T> TryFind(std::string_view path) const;

    // --- Components by class; none or an empty list if there are none. Below and Above include the object itself.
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

    // --- Position, rotation and scale: in the world, and relative to the parent (Local)
    vec3 Position() const;
    void SetPosition(vec3 position);
    quat Rotation() const;
    void SetRotation(quat turn);
    vec3 Scale() const;
    vec3 LocalPosition() const;
    void SetLocalPosition(vec3 position);
    void SetLocalRotation(quat turn);
    void SetLocalScale(vec3 scale);
    vec3 Angles() const;  // Euler angles in degrees about x, y and z, from 0 to 360
    void SetAngles(vec3 degrees);
    vec3 LocalAngles() const;
    void SetLocalAngles(vec3 degrees);

    vec3 Forward() const { return Rotation() * vec3(0, 0, 1); }
    void RotateAbout(vec3 point, vec3 axis, float degrees);

    const mat4& ToWorld() const;
    vec3 ToWorld(vec3 localPoint) const { return ToWorld() * vec4(localPoint, 1); }
    vec3 ToLocal(vec3 worldPoint) const;

    // --- For placements and for drawing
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
    [[noreturn]] void ThrowMissing(std::string_view path, const std::type_info& part) const;
    template <class T>
    void Collect(std::vector<Ref<T>>& found, Shown shown, bool first) const;
    void ActiveChanged();
    void LayerChanged();
    void RefreshActive();
    void NotifyChildrenChanged();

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
    bool m_building = false;  // the tree is being built: neither OnActivate nor OnChildren yet
};

// Interpolates between a and b; `share` is clamped to 0 to 1.
vec3 Blend(vec3 a, vec3 b, float share);
quat Blend(quat a, quat b, float share);
// Converts Euler angles in degrees to a rotation: about z first, then x, then y. AnglesOf converts back.
quat RotationOf(vec3 degrees);
vec3 AnglesOf(quat turn);
// The rotation that lets Forward() point in a direction.
quat RotationTowards(vec3 direction, vec3 up = {0, 1, 0});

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
    ThrowMissing(path, typeid(T));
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
