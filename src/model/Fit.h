#pragma once

#include "base/OfferedOrFirst.h"
#include "data/Column.h"

// Replaces a value that is no longer on offer by the first one that is.
template <class T>
void Fit(Column<T>& column, const std::vector<T>& offered) {
    if (const T fitting = OfferedOrFirst(*column, offered); fitting != *column) column = fitting;
}
