#pragma once

#include "base/DateTime.h"
#include "ui/I18nText.h"
#include "ui/controls/FieldLook.h"

// A field that shows a date, initially today; a tap opens a pop-up to choose another date.
class DateField : public Component {
public:
    Event<DateTime> OnDateChanged;

    I18n_String title;  // title of the pop-up

    void SetDate(const DateTime& date);
    void SetDateWithoutEvent(const DateTime& date);
    const DateTime& SelectedDate() const { return m_selectedDate; }

    void SetInteractable(bool interactable);
    void ShowText() { SetTextShown(true); }
    void HideText() { SetTextShown(false); }

    void OnCreate() override;
    static void Describe(Kind& kind);

private:
    void WriteDe(std::string de) { title.de = std::move(de); }
    void WriteEn(std::string en) { title.en = std::move(en); }
    void ButtonClicked();
    void SetTextShown(bool shown);

    DateTime m_selectedDate;
    bool m_interactable = true;
    Ref<Text> m_text;
    FieldLook m_look;
};
