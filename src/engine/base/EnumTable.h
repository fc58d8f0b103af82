#pragma once

#include <array>

#include "engine/base/EnumNames.h"

// What belongs to each member of an enumeration, in the order of the members. A row too few or too many does not
// compile. A value that is no member reads as the first one, as it does in stored files.
//     constexpr EnumTable<Side, vec2> WAYS({{-1, 0}, {1, 0}});
//     Move(WAYS[side]);
template <class E, class T>
class EnumTable {
public:
    constexpr EnumTable() : m_rows{} {}
    template <std::size_t ROWS>
    constexpr explicit EnumTable(const T (&rows)[ROWS]) : m_rows(std::to_array(rows)) {
        static_assert(ROWS == EnumNames::COUNT<E>, "one row for each member");
    }

    constexpr const T& operator[](E member) const { return m_rows[RowOf(member)]; }
    constexpr T& operator[](E member) { return m_rows[RowOf(member)]; }

private:
    static constexpr std::size_t RowOf(E member) { return EnumNames::IsMember(member) ? std::size_t(member) : 0; }

    std::array<T, EnumNames::COUNT<E>> m_rows;
};
