#pragma once

#include <deque>

#include "data/Record.h"

// One column for each side of the house, accessed by the letter of the side: Wandlaenge['A'] = 12.5. The name of the
// columns contains a #, which is replaced by the letter.
template <class T>
class SideColumns {
public:
    template <class R>
    SideColumns(R& house, std::string_view name, void (R::*changed)(char side) = nullptr,
                std::string_view sides = "ABCDEFGH") {
        for (const char side : sides) {
            std::string& own = m_names.emplace_back(name);
            own[own.find('#')] = side;
            m_columns.emplace_back(house, own.c_str(), static_cast<void (Record::*)(char)>(changed), side);
        }
    }

    Column<T>& operator[](char side) { return Find(*this, side); }
    const Column<T>& operator[](char side) const { return Find(*this, side); }

    // The letter of the side to which a value belongs; 0 if the value is none of these columns.
    char SideOf(const NamedValue& value) const {
        for (const SideColumn& column : m_columns)
            if (&value == &column) return column.Side;
        return 0;
    }

private:
    struct SideColumn : Column<T> {
        SideColumn(Record& house, const char* name, void (Record::*changed)(char), char side)
            : Column<T>(house, name), Side(side), m_sideChanged(changed) {}
        using Column<T>::operator=;
        const char Side;

    private:
        bool HasHook() const override { return m_sideChanged; }
        void CallHook() override { std::invoke(m_sideChanged, this->m_record, Side); }
        void (Record::*m_sideChanged)(char);
    };

    template <class Columns>
    static auto& Find(Columns& columns, char side) {
        for (auto& column : columns.m_columns)
            if (column.Side == side) return column;
        throw std::out_of_range(std::string("no column for side ") + side);
    }

    std::deque<std::string> m_names;  // the columns point to them
    std::deque<SideColumn> m_columns;
};
