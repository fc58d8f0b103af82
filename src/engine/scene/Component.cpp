#include "engine/scene/Component.h"

#include "engine/scene/RoutineRun.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneTree.h"

void Component::EnabledChanged() {
    if (m_object) {
        RefreshRunning();
        if (m_object->m_placement) m_object->m_placement->ComponentsChanged();
    }
    Scene::RedrawInterface();
}

void Component::RefreshRunning() {
    const bool active = Enabled && m_object->ActiveInScene();
    if (!active) RoutineRun::EndOn(*this, false);
    if (!m_created || m_object->m_building || active == m_running || !LifeOf()->IsAlive) return;
    if (!active) return Stop();
    m_running = true;
    Scene::RedrawInterface();
    Guarded(*this, "OnActivate", [&] { OnActivate(); });
    SceneTree::Get().Activated(*this);
}

void Component::Stop() {
    if (Scene::BeforeStop) Scene::BeforeStop(*this);
    if (!std::exchange(m_running, false)) return;  // an event handler called by BeforeStop has stopped the component
    Guarded(*this, "OnDeactivate", [&] { OnDeactivate(); });
}
