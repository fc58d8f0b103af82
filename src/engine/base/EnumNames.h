#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

// Converts between the members of any enumeration and their names, without a hand-written table. Case and hyphens do
// not matter in parsing: XML templates write `top-right` for TopRight.
namespace EnumNames {

constexpr int LIMIT = 96;  // members with values from 0 to LIMIT - 1 have names

// Returns the names of all values, cut out of the signature of a single function: one function per value would compile
// much more slowly.
template <class E, E... VALUES>
constexpr auto CutNames() {
    // "... VALUES = {Align::Top, Align::TopRight, (Align)2, ..."; Clang writes "<" instead of "{"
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
(std::make_integer_sequence<int, LIMIT + 1>());  // + 1, so that a comma follows the last name

// Number of members of an enumeration whose values run from 0 without gaps.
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

// Compares two names, ignoring case and hyphens.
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
