#include "geometry/Pool.h"

#include <algorithm>
#include <stdexcept>

Pool::Pool(Ref<Object> original, Ref<Object> parent, int initialSize) : m_original(original), m_parent(parent) {
    for (int i = 0; i < initialSize; ++i) m_recycled.push_back(Allocate());
}

Ref<Object> Pool::Allocate() {
    const Ref<Object> object = Scene::Copy(m_original);
    object->Active = false;
    object->Name += " " + std::to_string(m_allocated++);
    object->SetPosition(vec3(0));
    object->SetTurn({1, 0, 0, 0});
    object->SetParent(m_parent, Keep::World);
    return object;
}

Ref<Object> Pool::Spawn(vec3 position, quat turn, const std::string& name) {
    Ref<Object> object;
    while (!object && !m_recycled.empty()) {  // somebody may have destroyed one
        object = m_recycled.front();
        m_recycled.pop_front();
    }
    if (!object) object = Allocate();
    object->SetPosition(position);
    object->SetTurn(turn);
    if (!name.empty()) object->Name = name;
    object->Active = true;
    m_spawned.push_back(object);
    return object;
}

void Pool::Recycle(Ref<Object> object) {
    // Destroyed ones are told apart as well.
    const auto found = std::find_if(m_spawned.begin(), m_spawned.end(),
                                    [&](const Ref<Object>& other) { return other.LifeOf() == object.LifeOf(); });
    if (found == m_spawned.end()) throw std::invalid_argument("the object is not from this pool, or is back already");
    m_spawned.erase(found);
    if (!object || object->Destroyed()) return;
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
