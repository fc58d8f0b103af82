#pragma once

#include <array>

#include "engine/base/EnumNames.h"

// An array with one row for each member of an enumeration, indexed by the member. A wrong number of rows does not
// compile. A value that is no member, perhaps from a damaged file, selects the first row.
//     constexpr EnumTable<Side, vec2> DIRECTIONS({{-1, 0}, {1, 0}});
//     Move(DIRECTIONS[side]);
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
