#pragma once

#include "editor/SelectTool.h"
#include "plan/Plan.h"

// Draws rooms on the tiles around those that exist. A gesture takes in each tile and each room that it touches; at its
// end they become one room.
class DrawTool : public Tool {
public:
    explicit DrawTool(RoomManager& editor) : Tool(editor), m_select(editor) {}

    // Where the user can draw now; nowhere while another tool is in hand.
    void ShowTiles(bool drawing);
    // How long the piece is that is being drawn; none while nothing is.
    std::optional<Decimal> Length() const { return m_length; }

    void Press(const Finger& touch) override;
    void Drag(const Finger& from, const Finger& to) override;
    void DragEnd() override;
    void Tap(const Finger& touch, bool held) override;
    void GiveUp() override;

private:
    void TakeIn(const Vector3d& point);
    void TakeIn(const PlanRect& tile);
    const PlanRect* TileAt(const Vector3d& point) const;
    void Show() const;

    SelectTool m_select;
    std::vector<PlanRoom> m_plan;  // of the storey
    std::vector<PlanRect> m_tiles, m_cells;
    PlanRoom m_drawn;  // the cells as one
    std::vector<Ref<Raum>> m_rooms;
    std::optional<Decimal> m_length;
    std::size_t m_corner = 0;  // the cell where that piece begins
    bool m_movesView = false, m_alongX = false;
    bool m_endsApart = false;  // the last tile that the gesture reached touches none of its others
};
