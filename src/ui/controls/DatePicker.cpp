#include "ui/controls/DatePicker.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(DatePicker)

namespace {

constexpr int FIRST_YEAR = 1980, LAST_YEAR = 2050;

const I18n_String MONTHS[] = {
    {"Januar", "January"},  {"Februar", "February"},  {"März", "March"},
    {"April", "April"},     {"Mai", "May"},           {"Juni", "June"},
    {"Juli", "July"},       {"August", "August"},     {"September", "September"},
    {"Oktober", "October"}, {"November", "November"}, {"Dezember", "December"},
};

PropertyList NumbersFrom(int from, int to) {
    PropertyList numbers;
    for (int number = from; number <= to; ++number) numbers.push_back(std::make_shared<FieldProperty>(number));
    return numbers;
}

}

void DatePicker::Describe(Kind& kind) { kind.Requires<Rect>(); }

void DatePicker::OnCreate() {
    m_dayPicker = Find<ScrollPicker>("DayPicker");
    m_monthPicker = Find<ScrollPicker>("MonthPicker");
    m_yearPicker = Find<ScrollPicker>("YearPicker");
    m_dayPicker->OnPropertyChanged.Add(this, &DatePicker::DayIndexChanged);
    m_monthPicker->OnPropertyChanged.Add(this, &DatePicker::MonthIndexChanged);
    m_yearPicker->OnPropertyChanged.Add(this, &DatePicker::YearIndexChanged);
}

void DatePicker::OnStart() { Ui::Select(m_dayPicker->Host()); }

bool DatePicker::OnStroke(const Stroke& stroke) {
    const int step = stroke.Is(Key::Right) ? 1 : stroke.Is(Key::Left) ? -1 : 0;
    if (step == 0) return false;
    const Ref<ScrollPicker> pickers[] = {m_dayPicker, m_monthPicker, m_yearPicker};
    const Ref<Object> selected = Ui::Selected();
    int index = 0;
    for (int i = 0; i < 3; ++i)
        if (selected && selected->IsBelow(pickers[i]->Host())) index = i;
    Ui::SelectByKey(pickers[std::clamp(index + step, 0, 2)]->Host());
    return true;
}

void DatePicker::SetList() {
    FillDays();
    PropertyList months;
    for (const I18n_String& month : MONTHS) months.push_back(std::make_shared<FieldProperty>(month));
    m_monthPicker->SetList(std::move(months), true);
    m_yearPicker->SetList(NumbersFrom(FIRST_YEAR, LAST_YEAR), true);
}

void DatePicker::SetDate(const DateTime& date) {
    m_selectedDate = date;
    FillDays();
    m_ignoreIndexChange = true;
    m_dayPicker->SelectIndex(date.Day() - 1);
    m_monthPicker->SelectIndex(date.Month() - 1);
    m_yearPicker->SelectIndex(date.Year() - FIRST_YEAR);
    m_ignoreIndexChange = false;
}

const DateTime& DatePicker::SelectedDate() {
    for (const auto& picker : {m_dayPicker, m_monthPicker, m_yearPicker}) picker->SelectedIndex();
    return m_selectedDate;
}

// --- The user turns a wheel

void DatePicker::DayIndexChanged() {
    Turn(m_selectedDate.Year(), m_selectedDate.Month(), m_dayPicker->SelectedIndex() + 1);
}

void DatePicker::MonthIndexChanged() {
    Turn(m_selectedDate.Year(), m_monthPicker->SelectedIndex() + 1, m_selectedDate.Day());
}

void DatePicker::YearIndexChanged() {
    Turn(m_yearPicker->SelectedIndex() + FIRST_YEAR, m_selectedDate.Month(), m_selectedDate.Day());
}

void DatePicker::Turn(int year, int month, int day) {
    if (m_ignoreIndexChange) return;
    m_selectedDate = DateTime(year, month, std::min(day, DateTime::DaysInMonth(year, month)));
    if (!FillDays()) return;
    m_ignoreIndexChange = true;
    m_dayPicker->SelectIndex(m_selectedDate.Day() - 1);
    m_ignoreIndexChange = false;
}

bool DatePicker::FillDays() {
    const int days = DateTime::DaysInMonth(m_selectedDate.Year(), m_selectedDate.Month());
    if (days == m_days) return false;
    m_days = days;
    m_dayPicker->SetList(NumbersFrom(1, days), true);
    return true;
}
