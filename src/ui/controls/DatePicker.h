#pragma once

#include "base/DateTime.h"
#include "ui/controls/ScrollPicker.h"

// Three reels for day, month and year; the arrow keys lead from one to the next. The date stays a real one: the 31st
// becomes the last day of a shorter month.
class DatePicker : public Component {
public:
    void SetList();
    void SetDate(const DateTime& date);
    const DateTime& SelectedDate();  // also while a reel still turns

    void OnCreate() override;
    void OnStart() override;
    bool OnStroke(const Stroke& stroke) override;
    static void Describe(Kind& kind);

private:
    void DayIndexChanged();
    void MonthIndexChanged();
    void YearIndexChanged();
    void Turn(int year, int month, int day);
    bool FillDays();  // false if the month is as long as the last one

    Ref<ScrollPicker> m_dayPicker, m_monthPicker, m_yearPicker;
    DateTime m_selectedDate;
    int m_days = 0;                    // in the day picker
    bool m_ignoreIndexChange = false;  // code turns the reels
};
