#pragma once

#include <algorithm>
#include <vector>

// Returns the value if it is offered or nothing is offered, else the first offered value. For values from older files
// that can no longer be chosen, and for values that another choice has ruled out.
template <class T>
T OfferedOrFirst(const T& value, const std::vector<T>& offered) {
    return offered.empty() || std::ranges::count(offered, value) ? value : offered.front();
}
