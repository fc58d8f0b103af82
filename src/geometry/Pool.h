#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/scene/Scene.h"

// Objects made ahead of time as copies of one, so that drawing rooms makes none while the finger moves. Those that wait
// to be used again are hidden below the pool's parent.
class Pool {
public:
    Pool() = default;
    Pool(Ref<Object> original, Ref<Object> parent, int initialSize);

    // Shown, at this place in the world; the one that has waited longest.
    Ref<Object> Spawn(vec3 position = vec3(0), quat turn = {1, 0, 0, 0}, const std::string& name = "");
    // Takes back what it has handed out; anything else throws std::invalid_argument.
    void Recycle(Ref<Object> object);
    // Those that the question is true for, and what others have destroyed.
    template <class Which>
    void RecycleAll(Which which) {
        for (const Ref<Object>& object : std::vector(m_spawned))
            if (!object || which(object)) Recycle(object);
    }
    void Clear();  // destroys them all

    int SpawnedCount() const { return int(m_spawned.size()); }
    int RecycledCount() const { return int(m_recycled.size()); }

private:
    Ref<Object> Allocate();

    Ref<Object> m_original, m_parent;
    std::vector<Ref<Object>> m_spawned;
    std::deque<Ref<Object>> m_recycled;
    int m_allocated = 0;
};
