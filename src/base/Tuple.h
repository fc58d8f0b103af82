#pragma once

#include <functional>

// Two values that belong together, and a key of maps: the room list finds its rows by two identifiers.
template <class First, class Second>
struct Tuple {
    First Item1{};
    Second Item2{};

    bool operator==(const Tuple&) const = default;
};

template <class First, class Second>
struct std::hash<Tuple<First, Second>> {
    std::size_t operator()(const Tuple<First, Second>& tuple) const {
        return (17 * 23 + std::hash<First>()(tuple.Item1)) * 23 + std::hash<Second>()(tuple.Item2);
    }
};
