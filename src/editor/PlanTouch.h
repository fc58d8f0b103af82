#pragma once

#include "editor/DeleteTool.h"
#include "editor/DrawTool.h"
#include "editor/PlaceTool.h"

// Lies behind all controls of the capture screen, and passes touches that no control takes to the active tool. With any
// tool, two fingers pan and zoom, the right and the middle mouse button pan, and the wheel zooms. The lengths on the
// plan are child objects, so that two fingers on a length move the plan as well.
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
    struct ToolSet {
        explicit ToolSet(RoomManager& editor) : Draw(editor), Select(editor), Delete(editor), Place(editor) {}
        DrawTool Draw;
        SelectTool Select;
        DeleteTool Delete;
        PlaceTool Place;
    };

    bool Draws() const;
    Tool& Current();
    TouchPoint At(vec2 pixel) const;
    void CancelGesture();
    void FollowPlan();  // adapts to a changed plan; another finger may have changed it in this frame
    void Pinch(int one, int other);
    void UseMouse();

    Ref<RoomManager> m_editor;
    std::optional<ToolSet> m_tools;
    Tool* m_tool = nullptr;       // tool that handles the current gesture; null if there is none, or it was cancelled
    std::optional<int> m_finger;  // pointer of the current gesture
    vec2 m_last{0};               // last position of `m_finger`, in pixels
    double m_pressed = 0;         // time when the gesture began, in seconds
    vec2 m_mouse{0};              // position of the mouse in the last frame
    bool m_otherHeld = false, m_movesByMouse = false;  // right or middle button: held, and pressed on the plan
    bool m_tilesAreOld = true;
    std::tuple<Ref<Haus>, SceneMode, KonstruktionsModi, int> m_shown{};
};
