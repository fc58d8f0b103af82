#pragma once

#include "engine/ui/LongList.h"
#include "engine/ui/Ui.h"

// Who enters values in a table, one row after the other or down a column: Enter leads from a value to the next row of
// the same kind, and there to the cell with which this one was begun. A value can take its row to another group; then
// it goes on below the old place.
class TableEntry {
public:
    void Enter(const Ref<Object>& cell, Ui::Entered what);
    void GoTo(const Ref<Object>& next);  // by Tab
    bool IsAt(const Ref<Object>& cell) const;
    bool HasChanged() const {
        return m_entered.empty() || m_entered.back().What == Ui::Entered::Another;
    }  // by the last
    // These scroll there; none if there is no such cell.
    Ref<Object> Below() const;
    Ref<Object> Back();  // to the value that was entered last, which is taken back

private:
    struct Place {
        LongList::Item Row;
        std::size_t Cell, Begun;  // the number of the cell in its row, and of the one with which that was begun
        Ui::Entered What;
    };
    void Begin(const Ref<Object>& cell);

    Ref<Object> m_at;
    std::size_t m_begun = 0;
    std::vector<LongList::Item> m_rows;  // from this one on, when it was begun
    std::vector<Place> m_entered;
};
