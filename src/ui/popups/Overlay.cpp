#include "ui/popups/Overlay.h"

#include "core/MainManager.h"
#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/VisibleCanvas.h"

void Overlay::Show(Ref<Object> parent) {
    const auto original = Load<Template>(m_path);
    if (IsShown() || !original) return;
    m_object = Scene::Create(*original, parent);
    if (!parent) VisibleCanvas::AddOverlay(m_object->Get<Rect>());
    m_lock = MainManager::LockRaycast.Hold();
}

void Overlay::Hide() {
    m_lock.Release();
    Destroy(m_object);
    m_object = nullptr;
}
