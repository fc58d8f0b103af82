#pragma once

#include "editor/RoomManager.h"
#include "engine/base/Vector.h"
#include "plan/Vector3d.h"

// Where a finger or the mouse is on the house.
struct Finger {
    vec2 Pixel;
    ::Ray Ray;
    std::optional<vec3> Ground;  // none above the horizon
};

// What the user does with one finger or the mouse. A press is followed by a tap, or by a drag and its end, or is given
// up; what a gesture has collected ends with it.
class Tool {
public:
    explicit Tool(RoomManager& editor) : m_editor(editor) {}
    virtual ~Tool() = default;

    virtual void Press(const Finger&) {}
    virtual void Drag(const Finger& from, const Finger& to);  // else the view goes along
    virtual void DragEnd() {}
    virtual void Tap(const Finger&, bool /*held*/) {}
    virtual void GiveUp() {}

protected:
    // Where the finger has been in between: a fast one skips tiles and rooms from frame to frame. Nothing that lies
    // beneath a drawer or beyond the window.
    static std::vector<Finger> Way(const Finger& from, const Finger& to);

    RoomManager& m_editor;
};
