#pragma once

#include "base/DateTime.h"
#include "ui/controls/ScrollPicker.h"

// Three wheel pickers for day, month and year; the left and right arrow keys move between them. The date is always
// valid: the 31st becomes the last day of a shorter month.
class DatePicker : public Component {
public:
    void SetList();
    void SetDate(const DateTime& date);
    const DateTime& SelectedDate();  // first stops wheels that are still turning

    void OnCreate() override;
    void OnStart() override;
    bool OnStroke(const Stroke& stroke) override;
    static void Describe(Kind& kind);

private:
    void DayIndexChanged();
    void MonthIndexChanged();
    void YearIndexChanged();
    void Turn(int year, int month, int day);
    bool FillDays();  // returns false if the number of days has not changed

    Ref<ScrollPicker> m_dayPicker, m_monthPicker, m_yearPicker;
    DateTime m_selectedDate;
    int m_days = 0;                    // number of entries in the day picker
    bool m_ignoreIndexChange = false;  // set while code turns the wheels, not the user
};
