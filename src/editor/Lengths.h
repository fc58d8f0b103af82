#pragma once

#include "editor/RoomManager.h"
#include "ui/entry/WalllengthInput.h"

// What the plan says in metres: how large the storey is, how long the walls of the chosen room are, and the piece that
// is being drawn. It lies over the plan and follows its camera.
class Lengths : public Component {
public:
    // Beside the finger; none: nothing is being drawn.
    void ShowLive(vec2 pixel, const std::optional<Decimal>& length);

    // How far from the house the lines stand that measure it: in metres, as the size of a canvas unit.
    static float FromHouse(float unit, bool tiles);

    // Those of the chosen room.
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
    float Unit();  // in metres

    Ref<RoomManager> m_editor;
    std::vector<std::shared_ptr<Label>> m_labels;
    std::optional<Area> m_extent;    // of the storey's outer faces, if it has rooms
    std::vector<PlanRect> m_beside;  // the floors of the rooms against the chosen one
    bool m_isOld = true, m_isDrawing = false;
};
