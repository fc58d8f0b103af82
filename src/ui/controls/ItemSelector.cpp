#include "ui/controls/ItemSelector.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"

REGISTER_COMPONENT(ItemSelector)

void ItemSelector::Describe(Kind& kind) { kind.Requires<Rect>(); }

Ref<ItemSelector> ItemSelector::Make(Ref<Rect> parent, PropertyList properties, const std::string& name,
                                     float fontSize) {
    const auto object = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/ItemSelector"), parent->Host());
    object->Name = name;
    const Ref<ItemSelector> selector = object->Get<ItemSelector>();
    selector->FillPanel(std::move(properties), fontSize);
    return selector;
}

void ItemSelector::OnCreate() {
    m_scrollList = Find<ScrollList>("ItemList");
    m_scrollList->OnIndexChanged.Add(this, &ItemSelector::SetIndex);
}

// Leaving the page selects the entry to which the wheel is still turning.
void ItemSelector::OnDeactivate() {
    if (m_scrollList) Settle();
}

void ItemSelector::FillPanel(PropertyList properties, float fontSize) {
    m_properties = std::move(properties);
    m_scrollList->Initialize(ScrollPickerButton::HEIGHT,
                             ScrollPickerButton::Fill(*Find<Rect>("ItemList/ContentPanel"), m_properties, 1, fontSize));
}

void ItemSelector::RefillPanel(PropertyList properties, float fontSize) {
    FillPanel(std::move(properties), fontSize);
    m_selectedIndex = 0;
    m_selectedProperty = m_properties.empty() ? nullptr : m_properties.front();
    m_scrollList->ShowIndex(0);
}

void ItemSelector::SetIndex(int index) {
    if (index != m_selectedIndex && Select(index)) RaiseEvents();
}

void ItemSelector::SetProperty(const std::shared_ptr<FieldProperty>& property) {
    if (Select(IndexOf(m_properties, property))) RaiseEvents();
}

void ItemSelector::SetPropertyWithoutEvent(const std::shared_ptr<FieldProperty>& property) {
    Select(IndexOf(m_properties, property));
}

bool ItemSelector::Select(int index) {
    if (index < 0 || index >= int(m_properties.size()) || m_properties[index] == m_selectedProperty) return false;
    m_selectedIndex = index;
    m_selectedProperty = m_properties[index];
    m_scrollList->ShowIndex(index);
    return true;
}

void ItemSelector::RaiseEvents() {
    OnPropertyChanged.Raise(m_selectedProperty);
    OnIndexChanged.Raise(m_selectedIndex);
}
