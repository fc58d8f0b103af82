#include "ui/controls/DateField.h"

#include "engine/resources/Load.h"
#include "engine/scene/Scene.h"
#include "ui/controls/DatePicker.h"
#include "ui/popups/PopUpManager.h"

REGISTER_COMPONENT(DateField)

void DateField::Describe(Kind& kind) {
    kind.Requires<Button>();
    kind.Property("title", &DateField::title);
    kind.Property("de", &DateField::WriteDe);
    kind.Property("en", &DateField::WriteEn);
    kind.Property("interactable", &DateField::m_interactable);
}

void DateField::OnCreate() {
    m_text = TryFind<Text>("Value");
    const Ref<Button> button = Get<Button>();
    button->OnClick.Add(this, &DateField::ButtonClicked);
    m_look.Attach(button, {m_text});
    SetInteractable(m_interactable);
    SetDateWithoutEvent(DateTime::Now());
}

void DateField::SetDate(const DateTime& date) {
    SetDateWithoutEvent(date);
    OnDateChanged.Raise(date);
}

void DateField::SetDateWithoutEvent(const DateTime& date) {
    m_selectedDate = date;
    if (m_text) m_text->Text = date.ToString("%d.%m.%Y");
}

void DateField::SetInteractable(bool interactable) {
    m_interactable = interactable;
    m_look.Show(interactable);
    if (const auto arrow = TryFind("Arrow")) arrow->Active = interactable;
}

void DateField::SetTextShown(bool shown) {
    if (m_text) m_text->Host().Active = shown;
}

void DateField::ButtonClicked() {
    if (!m_interactable) return;
    const auto picker = Scene::Create(*Load<Template>("Prefabs/GUI/Controls/DatePicker"))->Get<DatePicker>();
    picker->SetList();
    picker->SetDate(m_selectedDate);
    const Ref<PopUp> popUp = PopUpManager::ShowCustomPanel(picker->Get<Rect>(), title);
    popUp->TabConfirms = true;
    popUp->OnOkButtonClicked.Add(this, [this, picker] { SetDate(picker->SelectedDate()); });
}
