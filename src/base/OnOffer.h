#pragma once

#include <algorithm>
#include <vector>

// Older files have values that can no longer be chosen. What follows from one takes the first that can in its place.
template <class T>
T OnOffer(const T& value, const std::vector<T>& offered) {
    return offered.empty() || std::ranges::count(offered, value) ? value : offered.front();
}
