#include "ui/panels/CollapsiblePanel.h"

#include "engine/scene/Scene.h"
#include "engine/ui/Layout.h"
#include "ui/animation/Slide.h"

REGISTER_COMPONENT(CollapsiblePanel)

void CollapsiblePanel::Describe(Kind& kind) {
    kind.Requires<Rect>();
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
    Get<Rect>()->Size = {Get<Rect>()->Size->x, Height()};
    TurnArrow();
}

void CollapsiblePanel::TitleClicked() {
    m_open = !m_open;
    TurnArrow();
    const Ref<Rect> rect = Get<Rect>();
    GetOrAdd<Slide>()->AnimateWith(
        [this, rect, from = rect->Size->y](float done) {
            rect->Size = {rect->Size->x, glm::mix(from, Height(), done)};
        },
        AnimationSpeed);
}

void CollapsiblePanel::TurnArrow() {
    if (const Ref<Object> arrow = TryFind("Arrow")) arrow->SetLocalAngles({0, 0, m_open ? 180.0f : 0});
}

// Changes the height without animation, because the user may be typing on in a row that has just appeared.
void CollapsiblePanel::OnChildren() {
    if (Running() && Get<Rect>()->Size->y != Height()) SetOpen(m_open);
}
