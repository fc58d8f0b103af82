#pragma once

#include <algorithm>

#include "data/Column.h"

// What a change takes off the offer becomes the first that is on it.
template <class T>
void Fit(Column<T>& column, const std::vector<T>& offered) {
    if (!offered.empty() && !std::ranges::count(offered, *column)) column = offered.front();
}
