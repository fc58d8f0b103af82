#pragma once

#include "editor/SelectTool.h"
#include "plan/Plan.h"

// Draws rooms on the tiles around the existing rooms. A gesture collects each tile and each room that it touches; at
// its end, they become one room.
class DrawTool : public Tool {
public:
    explicit DrawTool(RoomManager& editor) : Tool(editor), m_select(editor) {}

    // Shows the tiles on which the user can draw or, without `drawing`, hides them.
    void ShowTiles(bool drawing);
    // Length of the straight part that is being drawn, in metres; empty if nothing is being drawn.
    std::optional<Decimal> Length() const { return m_length; }

    void Press(const TouchPoint& touch) override;
    void Drag(const TouchPoint& from, const TouchPoint& to) override;
    void DragEnd() override;
    void Tap(const TouchPoint& touch, bool held) override;
    void CancelGesture() override;

private:
    void CollectAt(const Vector3d& point);
    void AddTile(const PlanRect& tile);
    const PlanRect* TileAt(const Vector3d& point) const;
    void Show() const;

    SelectTool m_select;
    std::vector<PlanRoom> m_plan;            // rooms of the current storey
    std::vector<PlanRect> m_tiles, m_cells;  // free tiles, and tiles that the gesture has collected
    PlanRoom m_drawn;                        // `m_cells` joined to one room
    std::vector<Ref<Raum>> m_rooms;
    std::optional<Decimal> m_length;
    std::size_t m_corner = 0;  // index of the cell where the straight part begins
    bool m_movesView = false, m_alongX = false;
    bool m_endsApart = false;  // whether the last tile reached is separate from the collected ones
};
