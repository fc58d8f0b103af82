#pragma once

#include "editor/RoomManager.h"
#include "ui/entry/WalllengthInput.h"

// The dimensions on the plan, in metres: the size of the storey, the lengths of the walls of the chosen room, and the
// length that is being drawn. Lies over the plan and follows its camera in each frame.
class Lengths : public Component {
public:
    // Shows the length that is being drawn beside the finger; hides it if `length` is empty.
    void ShowLive(vec2 pixel, const std::optional<Decimal>& length);

    // Distance from the house to its dimension lines, in metres. `unit` is the size of a canvas unit in metres; `tiles`
    // leaves space for the tiles around the house.
    static float FromHouse(float unit, bool tiles);

    // The labels of the walls of the chosen room, sorted by wall number.
    std::vector<std::shared_ptr<MeasuredWall>> Walls();

    void OnCreate() override;
    void OnLateFrame() override;

private:
    class Label;

    void Refresh();
    void MeasureStorey();
    void PlaceLabels();
    void PlaceLine(const char* name, float length, vec2 from, vec2 to);
    void ShowAboveKeypad(const Wand& wall) const;
    vec2 ToUnits(vec2 plan);
    float Unit();  // size of a canvas unit on the plan, in metres

    Ref<RoomManager> m_editor;
    std::vector<std::shared_ptr<Label>> m_labels;
    std::optional<Area> m_extent;    // bounding box of the storey's outer faces; empty without rooms
    std::vector<PlanRect> m_beside;  // floors of the rooms that adjoin the chosen one
    bool m_isOld = true, m_isDrawing = false;
};
