#include "engine/ui/TableEntry.h"

#include <algorithm>

#include "engine/ui/Button.h"

namespace {

std::size_t NumberOf(const Ref<Object>& cell) {
    const std::vector<Ref<Button>> cells = LongList::RowAround(cell)->AllBelow<Button>();
    return std::size_t(std::ranges::find(cells, cell->Get<Button>()) - cells.begin());
}

}

TableEntry::Place TableEntry::PlaceOf(const Ref<Object>& control) {
    const Ref<LongList> list = control->Above<LongList>();
    const std::vector<LongList::Item> rows = list ? list->From(*control) : std::vector<LongList::Item>();
    return rows.empty() || !control->Get<Button>() ? Place{control}
                                                   : Place{control, list, rows.front(), NumberOf(control)};
}

void TableEntry::Begin(const Ref<Object>& cell) {
    m_at = nullptr;
    if (!cell->Above<LongList>() || !cell->Get<Button>()) return;
    m_at = cell;
    m_begun = NumberOf(cell);
    m_rows = cell->Above<LongList>()->From(*cell);
}

void TableEntry::Enter(const Ref<Object>& control, Ui::Entered what) {
    m_wentDown = false;
    if (!IsAt(control)) Begin(control);
    if (what == Ui::Entered::Nothing) return;
    const Place place = PlaceOf(control);
    if (m_at) m_begun = std::min(m_begun, place.Cell);  // who has gone back first begins there
    const bool isAgain = !m_steps.empty() && m_steps.back().From == place && !HasChanged();  // after a refused one
    if (isAgain) m_steps.pop_back();
    m_steps.push_back({place, place, m_begun, what});
}

void TableEntry::GoTo(const Ref<Object>& next, bool down) {
    if (!m_steps.empty()) LeadBackFrom(next);
    m_wentDown = down;
    if (!m_at) return;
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

Ref<Object> TableEntry::FirstAfter(const std::vector<LongList::Item>& rows, LongList& list, std::size_t number) {
    for (auto row = rows.begin() + 1; row != rows.end(); ++row) {
        const Ref<Object> reached = list.Reach(*row);
        if (!reached) continue;
        const std::vector<Ref<Button>> cells = reached->AllBelow<Button>();
        const bool isHidden = !cells.at(number)->Running() && number > 0;
        const Ref<Button> tick =
            isHidden && cells[number - 1]->AsksFor == Button::Answer::Tick ? cells[number - 1] : nullptr;
        const Ref<Button> cell = tick ? tick : cells[number];  // which would show the value
        const bool isStop = cell->Running() && (cell->Interactable || cell->KeepsPlace);
        if (isStop && cell->AsksFor != Button::Answer::None) return cell->Host();
    }
    return nullptr;
}

// Rows of another kind have other values in the same place.
Ref<Object> TableEntry::Below() const {
    const Ref<LongList> list = m_at->Above<LongList>();
    const std::vector<LongList::Item> now = list->From(*m_at);
    return FirstAfter(now.front().Group == m_rows.front().Group ? now : m_rows, *list, m_begun);
}

Ref<Object> TableEntry::Beside(const Ref<Object>& cell, bool above) const {
    const Ref<LongList> list = cell->Above<LongList>();
    const Ref<Object> row = above && m_wentDown && CanGoBack(cell) ? list->Reach(m_steps.back().From.Row) : nullptr;
    if (row) return row->AllBelow<Button>().at(NumberOf(cell))->Host();  // wherever that is now
    return FirstAfter(list->From(*cell, above), *list, NumberOf(cell));
}

Ref<Object> TableEntry::Back() {
    const Step last = m_steps.back();
    m_steps.pop_back();
    const Ref<Object> cell = ReachAgain(last);
    m_missed = cell ? std::nullopt : std::optional(last);
    return cell;
}

Ref<Object> TableEntry::BackToMissed() {
    const std::optional<Step> missed = std::exchange(m_missed, std::nullopt);
    return missed ? ReachAgain(*missed) : nullptr;
}

Ref<Object> TableEntry::ReachAgain(const Step& step) {
    m_at = nullptr;
    if (!step.From.Row.Of) return step.From.Control && step.From.Control->ActiveInScene() ? step.From.Control : nullptr;
    const Ref<Object> row = step.From.List ? step.From.List->Reach(step.From.Row) : nullptr;
    if (!row) return nullptr;
    m_at = row->AllBelow<Button>().at(step.From.Cell)->Host();
    m_begun = step.Begun;
    m_rows = step.From.List->From(*m_at);
    return m_at;
}
