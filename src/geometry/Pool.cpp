#include "geometry/Pool.h"

#include <algorithm>
#include <stdexcept>

namespace {

// Others may destroy the objects of a pool. In the same frame, the reference is not null yet.
bool IsGone(const Ref<Object>& object) { return !object || object->Destroyed(); }

}

Pool::Pool(Template original, Ref<Object> parent, int initialSize, bool fakeMode)
    : m_original(std::move(original)), m_parent(parent), m_fakeMode(fakeMode) {
    m_original.Active = false;
    for (int i = 0; i < initialSize && !fakeMode; ++i) m_recycled.push_back(Allocate());
}

Ref<Object> Pool::Allocate() {
    const Ref<Object> object = Scene::Create(m_original, m_parent);
    object->Name += " " + std::to_string(m_allocated++);
    return object;
}

Ref<Object> Pool::Spawn(vec3 position, quat rotation, const std::string& name) {
    std::erase_if(m_recycled, IsGone);
    if (m_recycled.empty()) m_recycled.push_back(Allocate());
    const Ref<Object> object = m_recycled.front();
    m_recycled.pop_front();
    m_spawned.push_back(object);
    object->SetPosition(position);
    object->SetRotation(rotation);
    if (!name.empty()) object->Name = name;
    object->Active = true;
    return object;
}

void Pool::Recycle(const Ref<Object>& object) {
    const auto found = std::ranges::find(m_spawned, object.LifeOf(), &Ref<Object>::LifeOf);  // may be destroyed
    if (found == m_spawned.end()) throw std::invalid_argument("the object is not from this pool, or is back already");
    m_spawned.erase(found);
    if (IsGone(object)) return;
    if (m_fakeMode) return Destroy(object);
    object->Active = false;
    object->SetParent(m_parent, Keep::World);
    m_recycled.push_back(object);
}

void Pool::Clear() {
    for (const Ref<Object>& object : m_spawned) Destroy(object);
    for (const Ref<Object>& object : m_recycled) Destroy(object);
    m_spawned.clear();
    m_recycled.clear();
}
