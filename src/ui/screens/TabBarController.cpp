#include "ui/screens/TabBarController.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

REGISTER_COMPONENT(TabBarController)

void TabBarController::Initialize(const std::vector<TabButtonProperties>& properties) {
    const auto original = Load<Template>("Prefabs/GUI/ViewElements/TabButton");
    for (const TabButtonProperties& one : properties) {
        const Ref<Object> button = Scene::Create(*original, Find("TabButtons"));
        button->Name = "TabButton" + one.name;
        button->Get<Button>()->OnClick.Add(this, [this, index = int(m_tabs.size())] { Select(index); });
        m_tabs.push_back({one, button});
        Paint(int(m_tabs.size()) - 1);
    }
    if (!m_tabs.empty()) Select(0);
}

void TabBarController::Select(int index) {
    if (BlockClick || index < 0 || index == m_current) return;
    const int before = std::exchange(m_current, index);
    if (before >= 0) Paint(before);
    Paint(index);
    OnCurrentButtonChanged.Raise(TabButtonProperties(m_tabs[index].Properties));
}

void TabBarController::SetValue(const FieldValue& value) { Select(IndexOf(value)); }

void TabBarController::ActivateNextButton() {
    if (m_current >= 0) Select((m_current + 1) % int(m_tabs.size()));
}

void TabBarController::SetLineColor(const FieldValue& value, Colour activeColor, Colour inactiveColor) {
    const int index = IndexOf(value);
    if (index < 0) return;
    m_tabs[index].Properties.activeLineColor = activeColor;
    m_tabs[index].Properties.inactiveLineColor = inactiveColor;
    Paint(index);
}

int TabBarController::IndexOf(const FieldValue& value) const {
    for (int i = 0; i < int(m_tabs.size()); ++i)
        if (m_tabs[i].Properties.value == value) return i;
    return -1;
}

void TabBarController::Paint(int index) const {
    const auto& [look, button] = m_tabs[index];
    const bool active = index == m_current;
    button->Find("Active")->Active = active;
    button->Find<Image>("ColorLine")->Color = active ? look.activeLineColor : look.inactiveLineColor;
    const Ref<Image> icon = button->Find<Image>("Icon");
    icon->Sprite = Load<Sprite>(active ? look.activeImage : look.inactiveImage);
    icon->Color = active ? look.activeImageColor : look.inactiveImageColor;
}
