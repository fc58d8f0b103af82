#include "editor/DrawTool.h"

#include "editor/Shapes.h"
#include "model/Raum.h"
#include "plan/Bauflaechen.h"
#include "plan/Join.h"
#include "view/PlanView.h"

namespace {

Vector3d PlanPoint(const vec3& ground) { return {Decimal(ground.x), 0, Decimal(ground.z)}; }

// The inner length, along x or z, of a room that consists of these cells.
Decimal LengthOf(std::span<const PlanRect> cells, bool alongX) {
    const auto low = alongX ? &PlanRect::Left : &PlanRect::Low, high = alongX ? &PlanRect::Right : &PlanRect::High;
    return std::ranges::max(cells, {}, high).*high - std::ranges::min(cells, {}, low).*low - WALL_THICKNESS;
}

bool Contains(const PlanRect& tile, const Vector3d& point) {
    return tile.Left <= point.x && point.x <= tile.Right && tile.Low <= point.z && point.z <= tile.High;
}

}

void DrawTool::ShowTiles(bool drawing) {
    CancelGesture();
    m_plan = drawing ? m_editor.CurrentStorey().Plan() : std::vector<PlanRoom>{};
    m_tiles = drawing ? Bauflaechen(m_plan, m_editor.Grid()) : std::vector<PlanRect>{};
    Show();
}

void DrawTool::Show() const {
    std::vector<PlanRoom> drawn;
    if (!m_cells.empty()) {
        drawn.emplace_back();
        for (const PlanRect& cell : Straighten(m_cells, m_plan)) Join(drawn.back(), Cell(cell));
    }
    if (const Ref<PlanView> view = Scene::Get<PlanView>()) view->ShowTiles(m_tiles, std::move(drawn));
}

void DrawTool::Press(const TouchPoint& touch) {
    const Vector3d point = PlanPoint(touch.Ground.value_or(vec3(0)));
    const PlanRect* const tile = TileAt(point);
    m_movesView = !tile && std::ranges::none_of(m_plan, [&](const auto& room) { return Contains(room, point); });
    if (!tile) return;
    m_editor.Screen->CloseCircularMenu();
    m_length = Decimal::Max(LengthOf({tile, 1}, true), LengthOf({tile, 1}, false));
}

void DrawTool::Drag(const TouchPoint& from, const TouchPoint& to) {
    if (m_movesView) return Tool::Drag(from, to);
    for (const TouchPoint& touch : PointsBetween(from, to)) CollectAt(PlanPoint(*touch.Ground));
}

const PlanRect* DrawTool::TileAt(const Vector3d& point) const {
    const auto tile = std::ranges::find_if(m_tiles, [&](const PlanRect& one) { return Contains(one, point); });
    return tile == m_tiles.end() ? nullptr : &*tile;
}

void DrawTool::CollectAt(const Vector3d& point) {
    if (const PlanRect* const tile = TileAt(point)) return AddTile(PlanRect(*tile));
    for (const PlanRoom& room : m_plan) {
        if (!Contains(room, point)) continue;
        const Ref<Raum> crossed = Record::Find<Raum>(room.Id);
        if (!crossed || std::ranges::count(m_rooms, crossed)) return;
        m_rooms.push_back(crossed);
        return m_editor.Mark(m_rooms, RoomHighlight::ToJoin);
    }
}

void DrawTool::AddTile(const PlanRect& tile) {
    const PlanRoom cell = Cell(tile);
    m_endsApart = !m_cells.empty() && !AreAdjacent(m_drawn, cell);
    if (m_endsApart) return;
    m_cells.push_back(tile);
    if (const std::size_t count = m_cells.size(); count > 1) {  // after a corner, only the new direction is measured
        const PlanRect& last = m_cells[count - 2];
        const bool alongX = last.Low < tile.High && tile.Low < last.High;
        if (std::exchange(m_alongX, alongX) != alongX || count == 2) m_corner = count - 2;
        m_length = LengthOf(std::span(m_cells).subspan(m_corner), alongX);
    }
    Join(m_drawn, cell);
    std::vector<PlanRoom> plan = m_plan;
    plan.push_back(m_drawn);
    std::erase(m_tiles, tile);
    m_tiles = Bauflaechen(plan, m_editor.Grid(), std::move(m_tiles));
    Show();
}

void DrawTool::DragEnd() {
    std::vector<Raum*> rooms;
    for (const Ref<Raum>& room : m_rooms)
        if (room) rooms.push_back(room.Raw());
    const std::vector<PlanRect> cells = Straighten(m_cells, m_plan);
    std::optional<I18n_String> error;
    if (m_endsApart)
        error.emplace("Neue Teilstücke müssen untereinander verbunden sein!",
                      "New parts of a room must touch each other!");
    CancelGesture();
    Raumunterteilung(m_editor, cells, rooms, error);
}

void DrawTool::Tap(const TouchPoint& touch, bool held) {
    const PlanRect* const tile = TileAt(PlanPoint(touch.Ground.value_or(vec3(0))));
    if (!tile) return m_select.Tap(touch, held);
    AddTile(PlanRect(*tile));
    DragEnd();
}

void DrawTool::CancelGesture() {
    const bool hadCells = !m_cells.empty();
    m_cells.clear();
    m_drawn = {};
    m_rooms.clear();
    m_length.reset();
    m_endsApart = false;
    m_editor.Unmark();
    if (!hadCells) return;
    m_tiles = Bauflaechen(m_plan, m_editor.Grid());
    Show();
}
