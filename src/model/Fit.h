#pragma once

#include "base/OnOffer.h"
#include "data/Column.h"

// What a change takes off the offer becomes the first that is on it.
template <class T>
void Fit(Column<T>& column, const std::vector<T>& offered) {
    if (const T fitting = OnOffer(*column, offered); fitting != *column) column = fitting;
}
