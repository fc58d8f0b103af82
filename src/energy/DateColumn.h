#pragma once

#include "data/Column.h"

// A stored day. It is the same one wherever the file is read, though the moment in which it begins there is another.
class DateColumn : public Column<DateTime> {
public:
    using Column::Column;
    using Column::operator=;

private:
    void Set(const DbValue& value) override {
        constexpr std::size_t HERE = std::string_view("2026-03-05 14:07:09").size();
        m_value = DateTime::Parse(TextOf(value).substr(0, HERE), "%Y-%m-%d %H:%M:%S").value_or(FromDb<DateTime>(value));
    }
};
