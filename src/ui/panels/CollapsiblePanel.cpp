#include "ui/panels/CollapsiblePanel.h"

#include "engine/scene/Scene.h"
#include "ui/animation/Animations.h"

REGISTER_COMPONENT(CollapsiblePanel)

void CollapsiblePanel::Describe(Kind& kind) {
    kind.Brings<Rect>();
    kind.Property("visible", &CollapsiblePanel::m_visible);
    kind.Property("collapsed", &CollapsiblePanel::m_collapsed);
    kind.Property("collapsed-height", &CollapsiblePanel::CollapsedHeight);
    kind.Property("closed-height", &CollapsiblePanel::ClosedHeight);
    kind.Property("animation-speed", &CollapsiblePanel::AnimationSpeed);
    kind.Property("trigger", &CollapsiblePanel::TriggerButton);
}

void CollapsiblePanel::OnCreate() {
    if (TriggerButton) TriggerButton->OnClick.Add(this, &CollapsiblePanel::TitleClicked);
    SetPanel(m_visible, m_collapsed);
}

float CollapsiblePanel::Height() const { return !m_visible ? 0 : m_collapsed ? CollapsedHeight : ClosedHeight; }

void CollapsiblePanel::SetPanel(bool visible, bool collapsed) {
    if (const auto running = Get<HeightChange>()) DestroyNow(Ref<Component>(running));
    m_visible = visible;
    m_collapsed = collapsed;
    Get<Rect>()->Size = {Get<Rect>()->Size->x, Height()};
}

void CollapsiblePanel::TitleClicked() {
    if (BlockCollapse || BlockAnimation || Get<HeightChange>()) return;
    m_collapsed = !m_collapsed;
    Add<HeightChange>()->Initialize(Height(), AnimationSpeed);
    OnChangeStarted.Raise(this);
}
