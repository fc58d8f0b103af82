#include "ui/panels/CollapsiblePanel.h"

#include "engine/scene/Scene.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(CollapsiblePanel)

void CollapsiblePanel::Describe(Kind& kind) {
    kind.Requires<ContentFitter>();
    kind.Property("open", &CollapsiblePanel::m_open);
    kind.Property("animation-speed", &CollapsiblePanel::AnimationSpeed);
    kind.Property("trigger", &CollapsiblePanel::TriggerButton);
}

void CollapsiblePanel::OnCreate() {
    TriggerButton->OnClick.Add(this, &CollapsiblePanel::TitleClicked);
    SetOpen(m_open);
}

float CollapsiblePanel::Height() const {
    return m_open ? Get<Layout>()->PreferredLength(1) : TriggerButton->Get<Rect>()->Height();
}

void CollapsiblePanel::SetOpen(bool open) {
    if (const auto running = Get<Slide>()) DestroyNow(Ref<Component>(running));
    m_open = open;
    Rest();
    TurnArrow();
}

// An open panel stays as high as its rows, which may come, go or grow.
void CollapsiblePanel::Rest() {
    Get<ContentFitter>()->Fit = m_open ? FitTo::Height : FitTo::None;
    Get<Rect>()->Size = {Get<Rect>()->Size->x, Height()};
}

void CollapsiblePanel::TitleClicked() {
    m_open = !m_open;
    TurnArrow();
    const Ref<Rect> rect = Get<Rect>();
    Get<ContentFitter>()->Fit = FitTo::None;
    GetOrAdd<Slide>()->AnimateWith(
        [this, rect, from = rect->Size->y](float done) {
            rect->Size = {rect->Size->x, glm::mix(from, Height(), done)};
            if (done == 1) Rest();
        },
        AnimationSpeed);
}

void CollapsiblePanel::TurnArrow() {
    if (const Ref<Object> arrow = TryFind("Arrow")) arrow->SetLocalAngles({0, 0, m_open ? 180.0f : 0});
}
