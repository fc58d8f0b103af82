#include "ui/panels/CollapsibleManager.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "ui/animation/Animations.h"

REGISTER_COMPONENT(CollapsibleManager)

void CollapsibleManager::Describe(Kind& kind) {
    kind.Brings<Rect>();
    kind.Property("panels", &CollapsibleManager::m_panels);
    kind.Property("extra-height", &CollapsibleManager::ExtraHeight);
}

void CollapsibleManager::OnCreate() {
    for (const auto& panel : m_panels) panel->OnChangeStarted.Add(this, &CollapsibleManager::PanelChanges);
    ResetPositions(false);
}

void CollapsibleManager::ResetPositions(bool animated) {
    Stack(animated ? 0.06f : 0);
    Block(false);
}

Ref<CollapsiblePanel> CollapsibleManager::RemoveAtIndex(int index) {
    if (index < 0 || index >= int(m_panels.size())) return nullptr;
    std::rotate(m_panels.begin() + index, m_panels.begin() + index + 1, m_panels.end());
    return m_panels.back();
}

void CollapsibleManager::PanelChanges(Ref<CollapsiblePanel> panel) {
    Stack(panel->AnimationSpeed);
    Block(m_moving > 0);
}

// Steps of a share of the way, or at once with a share of 0.
void CollapsibleManager::Stack(float share) {
    float height = 0;
    for (const auto& panel : m_panels) {
        if (panel->Visible()) Move(*panel, -height, share);
        height += panel->Height();
    }
    const Ref<Rect> rect = Get<Rect>();
    rect->Size = {rect->Size->x, height + ExtraHeight};
}

void CollapsibleManager::Move(const CollapsiblePanel& panel, float y, float share) {
    if (const auto running = panel.Get<ControlMove>()) DestroyNow(Ref<Component>(running));
    const Ref<Rect> rect = panel.Get<Rect>();
    const vec2 place(rect->At->x, y);
    if (share == 0) rect->At = place;
    if (rect->At == place) return;
    const auto move = panel.Host().Add<ControlMove>();
    ++m_moving;
    move->OnFinished.Add(this, &CollapsibleManager::PanelMoved);
    move->Initialize(place, share);
}

void CollapsibleManager::PanelMoved() {
    if (--m_moving == 0) Block(false);
}

void CollapsibleManager::Block(bool blocked) {
    for (const auto& panel : m_panels) panel->BlockAnimation = blocked;
}
