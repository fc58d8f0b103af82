#include "engine/ui/LongList.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/resources/ResourceText.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"

REGISTER_COMPONENT(LongList)

namespace {

constexpr int MORE = 3;   // additional rows beyond each edge of the view, so that Tab finds the next control there
constexpr int GONE = -1;  // Row::Index if the list no longer contains the row's item

}

void LongList::Describe(Kind& kind) {
    RectPart::Describe(kind);
    kind.Property("rows", &LongList::Rows);
    kind.Property("row-height", &LongList::RowHeight);
}

void LongList::Show(std::vector<Item> items) {
    const bool isShorter = items.size() < m_items.size();
    m_items = std::move(items);
    Changed();
    // The view may be scrolled past the end of the shorter list.
    if (const Ref<ScrollView> view = isShorter ? Above<ScrollView>() : nullptr)
        view->SetPosition(glm::clamp(view->Position(), 0.0f, 1.0f));
}

void LongList::Changed() {
    HostRect().Size = {HostRect().Size->x, *RowHeight * float(Count())};
    m_isOld = true;
}

Ref<Object> LongList::RowOf(int index) const {
    const auto row = std::ranges::find(m_rows, index, &Row::Index);
    return row == m_rows.end() || m_isOld ? nullptr : row->Object;
}

void LongList::Reveal(int index) {
    const Ref<ScrollView> view = Above<ScrollView>();
    if (!view || index < 0 || index >= Count()) return;
    const Area seen = view->Get<Rect>()->ScreenBox();
    const float height = *RowHeight * Host().Scale().y;
    const float top = HostRect().ScreenBox().High().y - height * float(index);
    const float above = top - seen.High().y, below = seen.Low.y - (top - height);
    if (std::max(above, below) >= height)
        view->Reveal({{seen.Low.x, top + 2 * height - seen.Size.y}, seen.Size});
    else if (std::max(above, below) > 1)  // ignores rounding errors
        view->Reveal({{seen.Low.x, top - height}, {seen.Size.x, height}});
}

// --- Which rows exist

std::pair<int, int> LongList::InView() const {
    const Ref<ScrollView> view = Above<ScrollView>();
    const Area seen = view ? view->Get<Rect>()->ScreenBox() : Area{vec2(0), vec2(Screen::Size())};
    const float top = HostRect().Box().High().y;
    const auto rowsAbove = [&](float pixel) { return (top - HostRect().ToUnits({0, pixel}).y) / *RowHeight; };
    const int first = std::clamp(int(std::floor(rowsAbove(seen.High().y))) - MORE, 0, Count());
    return {first, std::clamp(int(std::ceil(rowsAbove(seen.Low.y))) + MORE, first, Count())};
}

void LongList::OnLateFrame() {
    const bool isOld = std::exchange(m_isOld, false);
    if (isOld) UpdateIndices();
    const auto inView = InView();
    if (!isOld && inView == m_inView) return;
    m_inView = inView;

    const auto [first, end] = inView;
    Release(first, end);
    for (int index = first; index < end; ++index)
        if (std::ranges::find(m_rows, index, &Row::Index) == m_rows.end()) m_rows.push_back(AcquireRow(index));
    std::ranges::sort(m_rows, {}, &Row::Index);
    for (const Row& row : m_spare) row.Object->Active = false;
    Place();
    std::vector<Row> toFill;
    for (Row& row : m_rows)
        if (std::exchange(row.IsNew, false) || isOld) toFill.push_back(row);
    for (const Row& row : toFill)
        if (!m_isOld) OnFill.Raise(row.Object, row.Index);  // unless an OnFill handler has called Show()
}

// Updates the index of each existing row, as its item may have moved within the list.
void LongList::UpdateIndices() {
    const auto placeOf = [&](const Row& row) {
        if (row.Index < Count() && m_items[row.Index] == row.Shown) return row.Index;
        const auto found = row.Shown.Of ? std::ranges::find(m_items, row.Shown) : m_items.end();
        return found == m_items.end() ? GONE : int(found - m_items.begin());
    };
    for (Row& row : m_rows) row.Index = placeOf(row);
    // If the user is pressing or editing a row whose item is gone, the row is destroyed instead of reused: the press or
    // edit must not continue on another item.
    for (const Row& row : std::vector(m_rows))
        if (row.Index == GONE && Ui::IsInUse(*row.Object)) {
            row.Object->Active = false;
            DestroyNow(row.Object);  // not Destroy(): an open pop-up checks whether its field still exists
        }
    std::erase_if(m_rows, [](const Row& row) { return !row.Object; });
    if (const Ref<Object> selected = Ui::Selected(); selected && !selected->ActiveInScene()) Ui::Select(nullptr);
}

void LongList::Release(int first, int end) {
    std::erase_if(m_rows, [&](const Row& row) {
        // A row that the user is pressing or editing stays, however far it is scrolled out of view.
        if ((row.Index >= first && row.Index < end) || (row.Index != GONE && Ui::IsInUse(*row.Object))) return false;
        m_spare.push_back(row);
        return true;
    });
}

LongList::Row LongList::AcquireRow(int index) {
    const Item item = m_items[index];
    const auto spare = std::ranges::find(m_spare, item.Look, [](const Row& row) { return row.Shown.Look; });
    if (spare == m_spare.end()) return {Scene::Create(*Rows.at(item.Look), Host()), item, index, true};
    const Ref<Object> object = spare->Object;
    m_spare.erase(spare);
    object->Active = true;
    return {object, item, index, true};
}

void LongList::Place() {
    for (int i = 0; i < int(m_rows.size()); ++i) {
        m_rows[i].Object->MoveTo(i);
        Rect& rect = *Rect::Of(*m_rows[i].Object);
        rect.SetAnchor("fill-top");
        rect.At = {0, -*RowHeight * float(m_rows[i].Index)};
        rect.Size = {0, *RowHeight};
    }
}
