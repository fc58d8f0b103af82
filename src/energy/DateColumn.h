#pragma once

#include "data/Column.h"

// A stored day. It is the same one wherever the file is read, though the moment in which it begins there is another.
class DateColumn : public Column<DateTime> {
public:
    using Column::Column;
    using Column::operator=;

private:
    void Set(const DbValue& value) override {
        constexpr std::string_view HERE = "yyyy-MM-dd HH:mm:ss";
        m_value = DateTime::Parse(TextOf(value).substr(0, HERE.size()), HERE).value_or(FromDb<DateTime>(value));
    }
};
