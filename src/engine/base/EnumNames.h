#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

// The members of any enumeration by name, without a table: templates write them as `top-right` for TopRight.
namespace EnumNames {

constexpr int LIMIT = 96;  // members with values from 0 up to here have names

// One function names them all, as compilers spend their time on functions.
template <class E, E... VALUES>
constexpr auto CutNames() {
    // "... VALUES = {Align::Top, Align::TopRight, (Align)2, ...", by other compilers with "<" in place of "{"
    std::string_view rest = __PRETTY_FUNCTION__;
    rest.remove_prefix(rest.find("VALUES = ") + 10);
    std::array<std::string_view, LIMIT> names;
    for (std::string_view& name : names) {
        const std::string_view value = rest.substr(0, rest.find(','));
        if (value.front() != '(') name = value.substr(value.rfind(':') + 1);
        rest.remove_prefix(value.size() + 2);
    }
    return names;
}

template <class E>
inline constexpr auto TABLE = []<int... I>(std::integer_sequence<int, I...>) {
    return CutNames<E, static_cast<E>(I)...>();
}
(std::make_integer_sequence<int, LIMIT + 1>());  // one more, so that a comma follows the last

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
