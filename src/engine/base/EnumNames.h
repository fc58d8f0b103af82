#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

// The members of any enumeration by name, without a table: templates write them as `top-right` for TopRight.
namespace EnumNames {

constexpr int LIMIT = 96;  // members with values from 0 up to here have names

template <class E, E VALUE>
constexpr std::string_view NameOf() {
    constexpr std::string_view text = __PRETTY_FUNCTION__;  // "... [with E = Align; E VALUE = Align::TopRight; ..."
    constexpr auto begin = text.find("VALUE = ") + 8;
    constexpr auto all = text.substr(begin, text.find_first_of(";]", begin) - begin);
    if (all.front() == '(') return {};
    const auto colon = all.rfind(':');
    return colon == all.npos ? all : all.substr(colon + 1);
}

template <class E>
inline constexpr auto TABLE = []<int... I>(std::integer_sequence<int, I...>) {
    return std::array<std::string_view, LIMIT>{NameOf<E, static_cast<E>(I)>()...};
}
(std::make_integer_sequence<int, LIMIT>());

// How many members there are, for an enumeration that counts from 0 without gaps.
template <class E>
inline constexpr std::size_t COUNT = [] {
    std::size_t count = 0;
    while (count < LIMIT && !TABLE<E>[count].empty()) ++count;
    return count;
}();

template <class E>
std::vector<E> All() {
    std::vector<E> members;
    for (std::size_t i = 0; i < COUNT<E>; ++i) members.push_back(E(i));
    return members;
}

template <class E>
constexpr bool IsMember(E value) {
    return std::size_t(value) < COUNT<E>;
}

// Letter case and hyphens do not count.
constexpr bool Same(std::string_view a, std::string_view b) {
    auto small = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    std::size_t i = 0, j = 0;
    while (true) {
        while (i < a.size() && a[i] == '-') ++i;
        while (j < b.size() && b[j] == '-') ++j;
        if (i == a.size() || j == b.size()) return i == a.size() && j == b.size();
        if (small(a[i++]) != small(b[j++])) return false;
    }
}

template <class E>
constexpr std::string_view Name(E value) {
    const int index = int(value);
    return index >= 0 && index < LIMIT ? TABLE<E>[index] : std::string_view();
}

template <class E>
constexpr std::optional<E> Parse(std::string_view name) {
    for (int i = 0; i < LIMIT; ++i)
        if (!TABLE<E>[i].empty() && Same(TABLE<E>[i], name)) return E(i);
    return std::nullopt;
}

}
