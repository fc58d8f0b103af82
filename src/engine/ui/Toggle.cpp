#include "engine/ui/Toggle.h"

REGISTER_COMPONENT(Toggle)
REGISTER_COMPONENT(ToggleGroup)

// --- Toggle

void Toggle::Describe(Kind& kind) {
    Selectable::Describe(kind);
    kind.Property("on", &Toggle::On);
    kind.Property("mark", &Toggle::Mark);
    kind.Property("group", &Toggle::Group);
    kind.Property("on-change", &Toggle::OnChange);
}

void Toggle::OnCreate() {
    Selectable::OnCreate();
    GroupChanged();
    ShowMark();
    m_silent = false;
}

void Toggle::OnDestroy() { Group = nullptr; }

void Toggle::OnTap(const Pointer&) {
    if (!Interactable) return;
    if (On && *Group && !(*Group)->AllowNone) return OnAgain.Raise();
    On = !On;
}

void Toggle::SetSilently(bool on) {
    const bool before = std::exchange(m_silent, true);
    On = on;
    m_silent = before;
}

void Toggle::OnChanged() {
    ShowMark();
    if (On && m_joined) m_joined->TurnOffOthers(*this, m_silent);
    if (!m_silent) OnChange.Raise(On);
}

void Toggle::ShowMark() {
    if (*Mark) (*Mark)->Active = *On;
}

void Toggle::GroupChanged() {
    if (m_joined) std::erase(m_joined->m_toggles, this);
    m_joined = *Group;
    if (!m_joined) return;
    m_joined->m_toggles.push_back(this);
    if (On) m_joined->TurnOffOthers(*this, m_silent);
}

// --- ToggleGroup

void ToggleGroup::Describe(Kind& kind) { kind.Property("allow-none", &ToggleGroup::AllowNone); }

Ref<Toggle> ToggleGroup::Active() const {
    for (const Ref<Toggle>& toggle : m_toggles)
        if (toggle && toggle->On) return toggle;
    return nullptr;
}

void ToggleGroup::TurnOffOthers(const Toggle& on, bool silently) {
    const auto toggles = m_toggles;
    for (const Ref<Toggle>& toggle : toggles) {
        if (!toggle || toggle == &on) continue;
        if (silently)
            toggle->SetSilently(false);
        else
            toggle->On = false;
    }
}
