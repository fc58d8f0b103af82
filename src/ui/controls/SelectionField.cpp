#include "ui/controls/SelectionField.h"

#include <algorithm>

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/VisibleCanvas.h"
#include "ui/controls/RadioPicker.h"
#include "ui/controls/ScrollPicker.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(SelectionField)

void SelectionField::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("title", &SelectionField::title);
    kind.Property("de", &SelectionField::WriteDe);
    kind.Property("en", &SelectionField::WriteEn);
    kind.Property("picker", &SelectionField::PickerType);
    kind.Property("max-items-for-radio-picker", &SelectionField::MaxItemsForRadioPicker);
    kind.Property("five-rows", &SelectionField::FiveRows);
    kind.Property("interactable", &SelectionField::m_interactable);
}

void SelectionField::OnCreate() {
    const Ref<Button> button = Get<Button>();
    button->OnClick.Add(this, &SelectionField::ShowSelection);
    m_txtValue = TryFind<I18nText>("Value");
    m_symbol = TryFind<Image>("Icon");
    m_look.Attach(button, {m_txtValue});
    SetInteractable(m_interactable);
}

// --- Choosing

void SelectionField::SetIndex(int index) {
    if (index != m_selectedIndex && Choose(index)) RaiseEvents();
}

void SelectionField::SetProperty(const std::shared_ptr<FieldProperty>& property) {
    if (Choose(IndexOf(m_buttonProperties, property))) RaiseEvents();
}

void SelectionField::SetList(PropertyList properties) {
    m_buttonProperties = std::move(properties);
    Choose(0);
}

void SelectionField::SetPropertyWithoutEvent(const std::shared_ptr<FieldProperty>& property) {
    Choose(IndexOf(m_buttonProperties, property));
}

void SelectionField::SetValue(const FieldValue& value) {
    for (int i = int(m_buttonProperties.size()) - 1; i >= 0; --i)
        if (m_buttonProperties[i]->value == value) {
            Choose(i);
            return;
        }
}

void SelectionField::ShowProperty(std::shared_ptr<FieldProperty> property) {
    m_selectedIndex = IndexOf(m_buttonProperties, property);
    m_selectedProperty = std::move(property);
    RefreshContent();
}

bool SelectionField::Choose(int index) {
    if (index < 0 || index >= int(m_buttonProperties.size())) return false;
    m_selectedIndex = index;
    m_selectedProperty = m_buttonProperties[index];
    RefreshContent();
    return true;
}

void SelectionField::RaiseEvents() {
    const auto property = m_selectedProperty;
    const int index = m_selectedIndex;
    OnPropertyChanged.Raise(property);
    OnIndexChanged.Raise(index);
}

// --- The pop-up

void SelectionField::ShowSelection() {
    if (!m_interactable) return;
    if (Offer) {
        m_buttonProperties = Offer();
        m_selectedIndex = m_selectedProperty ? IndexOfValue(m_buttonProperties, m_selectedProperty->value) : -1;
        if (m_selectedIndex >= 0) m_selectedProperty = m_buttonProperties[m_selectedIndex];
    }
    if (m_buttonProperties.empty()) return;
    if (int(m_buttonProperties.size()) > MaxItemsForRadioPicker) PickerType = PropertyPickerType::ScrollPicker;
    if (PickerType == PropertyPickerType::RadioPicker)
        ShowRadioPicker();
    else
        ShowScrollPicker();
}

// A tap on an entry selects it and closes the pop-up.
void SelectionField::ShowRadioPicker() {
    const vec2 canvas = VisibleCanvas::Size();
    const auto picker = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/RadioPicker"))->Get<RadioPicker>();
    picker->Get<Rect>()->Size = {canvas.x > canvas.y ? canvas.x / 2 : canvas.x - 80, 0};
    picker->SetList(m_buttonProperties);
    if (picker->Get<Rect>()->Height() + PopUp::TitleAndButtonsHeight > canvas.y) {  // a scroll picker fits any screen
        Destroy(picker->Host());
        return ShowScrollPicker();
    }
    picker->SelectProperty(m_selectedProperty);
    const Ref<PopUp> popUp = Open(picker, PopUpStyle::Cancel);
    picker->OnPropertyChanged.Add(popUp.Raw(), &PopUp::OkClicked);
}

void SelectionField::ShowScrollPicker() {
    const auto picker = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/ScrollPicker"))->Get<ScrollPicker>();
    picker->SetList(m_buttonProperties, FiveRows);
    picker->SelectProperty(m_selectedProperty);
    const Ref<Rect> rect = picker->Get<Rect>();
    const float canvas = VisibleCanvas::Size().x, row = picker->GetMaxWidth();
    rect->Size = {std::min(std::max(rect->Width(), row + 30), canvas - 20), rect->Height() + (FiveRows ? 80.0f : 0.0f)};
    Open(picker, PopUpStyle::OK_Cancel);
}

template <class Picker>
Ref<PopUp> SelectionField::Open(const Ref<Picker>& picker, PopUpStyle style) {
    const Ref<PopUp> popUp = PopUpManager::ShowCustomPanel(picker->template Get<Rect>(), title, style);
    popUp->TabConfirms = true;
    popUp->OnOkButtonClicked.Add(this, [=, this] { SetProperty(picker->SelectedProperty()); });
    return popUp;
}

// --- Appearance

void SelectionField::SetInteractable(bool interactable) {
    m_interactable = interactable;
    m_look.Show(interactable);
    if (const auto arrow = TryFind("Arrow")) arrow->Active = interactable;
}

void SelectionField::RefreshContent() {
    if (!m_selectedProperty) return;
    if (m_txtValue) m_txtValue->i18n_text = m_selectedProperty->i18n_text;
    if (m_symbol) m_symbol->Sprite = m_selectedProperty->image;
    ShowSymbol();
}

void SelectionField::SetContentShown(bool shown) {
    m_contentShown = shown;
    if (m_txtValue) m_txtValue->Host().Active = shown;
    ShowSymbol();
}

void SelectionField::ShowSymbol() {
    if (!m_symbol) return;
    m_symbol->Host().Active = m_contentShown && *m_symbol->Sprite;
    PlaceSymbol();
}

// Places the picture in front of the text, which is right-aligned and of any length.
void SelectionField::PlaceSymbol() {
    if (!m_symbol || !m_txtValue || !m_symbol->Host().Active) return;
    constexpr float GAP = 8;
    const Ref<Rect> symbol = m_symbol->Get<Rect>(), text = m_txtValue->Get<Rect>();
    const float end = text->Host().LocalPosition().x + text->Box().High().x;
    const float width = std::min(m_txtValue->PreferredWidth(), text->Width());
    const vec2 picture = (*m_symbol->Sprite)->Part.Size;
    // Margin beside the picture, which keeps its aspect ratio.
    const float empty = std::max(0.0f, symbol->Width() - symbol->Height() * picture.x / picture.y) / 2;
    const float x = end - width - GAP - symbol->Box().High().x + empty;
    symbol->Host().SetLocalPosition({x, symbol->Host().LocalPosition().y, 0});
}
