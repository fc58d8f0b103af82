#pragma once

#include "editor/RoomManager.h"
#include "engine/base/Vector.h"
#include "plan/Vector3d.h"

// The position of a finger or the mouse, on the screen and in the scene.
struct TouchPoint {
    vec2 Pixel;
    ::Ray Ray;
    std::optional<vec3> Ground;  // where the ray meets the ground; empty above the horizon
};

// Base of the tools, which handle gestures of one finger or the mouse. `Press` is followed by `Tap`, or by `Drag` and
// `DragEnd`. `CancelGesture` discards what the gesture has done so far; if the plan has changed, the gesture may go on
// afterwards. No gesture affects the next one.
class Tool {
public:
    explicit Tool(RoomManager& editor) : m_editor(editor) {}
    virtual ~Tool() = default;

    virtual void Press(const TouchPoint&) {}
    virtual void Drag(const TouchPoint& from, const TouchPoint& to);  // moves the view unless overridden
    virtual void DragEnd() {}
    virtual void Tap(const TouchPoint&, bool /*held*/) {}
    virtual void CancelGesture() {}

protected:
    // Interpolates positions between two frames, as a fast finger would skip tiles and rooms. Leaves out positions
    // outside of the viewport, such as those under a drawer.
    static std::vector<TouchPoint> PointsBetween(const TouchPoint& from, const TouchPoint& to);

    RoomManager& m_editor;
};
