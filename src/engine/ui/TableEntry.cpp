#include "engine/ui/TableEntry.h"

#include <algorithm>

#include "engine/ui/Button.h"

namespace {

Ref<Object> RowOf(Ref<Object> cell) {
    while (cell && !(cell->Parent() && cell->Parent()->Get<LongList>())) cell = cell->Parent();
    return cell;
}

}

void TableEntry::Begin(const Ref<Object>& cell) {
    const Ref<LongList> list = cell->Above<LongList>();
    if (!list || IsAt(cell)) return;
    const std::vector<Ref<Button>> cells = RowOf(cell)->AllBelow<Button>();
    const auto own = std::ranges::find(cells, cell->Get<Button>());
    if (own == cells.end()) return;
    m_at = cell;
    m_column = std::size_t(own - cells.begin());
    m_spot = list->SpotOf(*cell);
}

void TableEntry::GoTo(const Ref<Object>& next) {
    m_at = RowOf(m_at) == RowOf(next) ? next : nullptr;
    Begin(next);
}

// A row in a list shows one thing after the other.
bool TableEntry::IsAt(const Ref<Object>& cell) const {
    return cell && cell == m_at && cell->Above<LongList>()->SpotOf(*cell).Of == m_spot.Of;
}

// Rows of another kind have other values in the same place.
Ref<Object> TableEntry::Below() const {
    const Ref<LongList> list = m_at->Above<LongList>();
    const LongList::Spot now = list->SpotOf(*m_at);
    const bool hasMoved = now.Above != m_spot.Above;
    Ref<Object> row = list->Reach(hasMoved ? m_spot.Below : now.Below);
    if (!row) row = list->Reach(now.Below);
    for (; row; row = list->Reach(list->SpotOf(*row).Below)) {
        const Ref<Button> cell = row->AllBelow<Button>().at(m_column);
        if (cell->AsksFor != Button::Answer::None && cell->Interactable) return cell->Host();
    }
    return nullptr;
}
