#pragma once

#include <deque>

#include "engine/scene/Scene.h"

// Objects of one template that are made ahead of time and used again and again, as creating and destroying many of them
// takes long. Spare ones are hidden below `parent`.
class Pool {
public:
    // In fake mode, each object is created when it is needed, and destroyed afterwards.
    Pool(Template original, Ref<Object> parent, int initialSize, bool fakeMode = false);

    // Shows the object that has been spare for the longest time, or a new one, at a position in the world. It keeps its
    // old name unless there is a new one.
    Ref<Object> Spawn(vec3 position = vec3(0), quat rotation = {1, 0, 0, 0}, const std::string& name = "");
    // Takes an object back. Throws std::invalid_argument if the pool has not handed it out.
    void Recycle(const Ref<Object>& object);
    // Takes back all objects for which `which` returns true.
    template <class Which>
    void RecycleIf(Which which) {
        for (const Ref<Object>& object : std::vector(m_spawned))
            if (!object || which(object)) Recycle(object);
    }
    void Clear();  // destroys all objects

    int SpawnedCount() const { return int(m_spawned.size()); }
    int RecycledCount() const { return int(m_recycled.size()); }

private:
    Ref<Object> Allocate();

    Template m_original;
    Ref<Object> m_parent;
    bool m_fakeMode;
    std::vector<Ref<Object>> m_spawned;
    std::deque<Ref<Object>> m_recycled;
    int m_allocated = 0;
};
