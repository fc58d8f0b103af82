#pragma once

#include "editor/DeleteTool.h"
#include "editor/DrawTool.h"
#include "editor/PlaceTool.h"

// Lies behind all controls of the capture screen and hands every touch that none of them takes to the tool in hand.
// With every tool two fingers move the plan and zoom, the right and the middle mouse button move it, and the wheel
// zooms. Lengths stand on the plan itself, below this: two fingers mean the plan there too.
class PlanTouch : public Component {
public:
    void OnCreate() override;
    void OnPress(const Pointer& pointer) override;
    bool TakesDrag(const Pointer& pointer) const override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;
    void OnTap(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;
    void OnFrame() override;
    bool OnStroke(const Stroke& stroke) override;
    void OnLateFrame() override;

private:
    struct InHand {
        explicit InHand(RoomManager& editor) : Draw(editor), Select(editor), Delete(editor), Place(editor) {}
        DrawTool Draw;
        SelectTool Select;
        DeleteTool Delete;
        PlaceTool Place;
    };

    bool Draws() const;
    Tool& Current();
    Finger At(vec2 pixel) const;
    void GiveUp();
    void FollowPlan();  // which another finger may have changed in this frame
    void Pinch(int one, int other);
    void UseMouse();

    Ref<RoomManager> m_editor;
    std::optional<InHand> m_tools;
    Tool* m_tool = nullptr;       // of the present gesture; none after it was given up
    std::optional<int> m_finger;  // whose gesture it is
    vec2 m_last{0};               // where it was
    double m_pressed = 0;         // when
    vec2 m_mouse{0};              // where it was
    bool m_otherHeld = false, m_movesByMouse = false;
    bool m_tilesAreOld = true;
    std::tuple<Ref<Haus>, SceneMode, KonstruktionsModi, int> m_shown{};
};
