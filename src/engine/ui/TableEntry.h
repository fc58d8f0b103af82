#pragma once

#include "engine/ui/LongList.h"

// Who enters values in a table, one row after the other or down a column: Enter leads from a value to the next row of
// the same kind, and there to the cell with which this one was begun. A value can take its row to another place; then
// it goes on below the old one.
class TableEntry {
public:
    void Begin(const Ref<Object>& cell);  // the row, unless the user goes on in it
    void GoTo(const Ref<Object>& next);   // by Tab
    bool IsAt(const Ref<Object>& cell) const;
    Ref<Object> Below() const;  // scrolls there; none below the last row

private:
    Ref<Object> m_at;
    std::size_t m_column = 0;
    LongList::Spot m_spot;
};
