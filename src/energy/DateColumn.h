#pragma once

#include "data/Column.h"

// A stored calendar date. It ignores the time zone in the file, so that the date is the same wherever the file is read.
class DateColumn : public Column<DateTime> {
public:
    using Column::Column;
    using Column::operator=;

private:
    void Set(const DbValue& value) override {
        constexpr std::size_t WITHOUT_ZONE = std::string_view("2026-03-05 14:07:09").size();
        m_value = DateTime::Parse(TextOf(value).substr(0, WITHOUT_ZONE), "%Y-%m-%d %H:%M:%S")
                      .value_or(FromDb<DateTime>(value));
    }
};
