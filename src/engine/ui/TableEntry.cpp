#include "engine/ui/TableEntry.h"

#include <algorithm>

#include "engine/ui/Button.h"

namespace {

std::size_t NumberOf(const Ref<Object>& cell) {
    const std::vector<Ref<Button>> cells = LongList::RowAround(cell)->AllBelow<Button>();
    return std::size_t(std::ranges::find(cells, cell->Get<Button>()) - cells.begin());
}

}

void TableEntry::Begin(const Ref<Object>& cell) {
    m_at = nullptr;
    if (!cell->Above<LongList>() || !cell->Get<Button>()) return;
    m_at = cell;
    m_begun = NumberOf(cell);
    m_rows = cell->Above<LongList>()->From(*cell);
}

void TableEntry::Enter(const Ref<Object>& cell, Ui::Entered what) {
    if (!IsAt(cell)) Begin(cell);
    if (!m_at || what == Ui::Entered::Nothing) return;
    m_begun = std::min(m_begun, NumberOf(cell));  // who has gone back first begins there
    m_entered.push_back({m_rows.front(), NumberOf(cell), m_begun, what});
}

void TableEntry::GoTo(const Ref<Object>& next) {
    if (const Ref<Object> row = LongList::RowAround(next); row && row == LongList::RowAround(m_at))
        m_at = next;
    else
        Begin(next);
}

// A row in a list shows one thing after the other.
bool TableEntry::IsAt(const Ref<Object>& cell) const {
    if (!cell || cell != m_at) return false;
    const std::vector<LongList::Item> now = cell->Above<LongList>()->From(*cell);
    return !now.empty() && now.front() == m_rows.front();
}

// Rows of another kind have other values in the same place.
Ref<Object> TableEntry::Below() const {
    const Ref<LongList> list = m_at->Above<LongList>();
    const std::vector<LongList::Item> now = list->From(*m_at);
    const auto& rows = now.front().Group == m_rows.front().Group ? now : m_rows;
    for (auto row = rows.begin() + 1; row != rows.end(); ++row) {
        const Ref<Object> reached = list->Reach(*row);
        const Ref<Button> cell = reached ? reached->AllBelow<Button>().at(m_begun) : nullptr;
        if (cell && cell->Running() && cell->Interactable && cell->AsksFor != Button::Answer::None) return cell->Host();
    }
    return nullptr;
}

Ref<Object> TableEntry::Back() {
    if (m_entered.empty() || !m_at) return nullptr;  // its row may have gone
    const Place last = m_entered.back();
    m_entered.pop_back();
    const Ref<LongList> list = m_at->Above<LongList>();
    const Ref<Object> row = list->Reach(last.Row);
    if (!row) return nullptr;
    m_at = row->AllBelow<Button>().at(last.Cell)->Host();
    m_begun = last.Begun;
    m_rows = list->From(*m_at);
    return m_at;
}
