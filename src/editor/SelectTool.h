#pragma once

#include "editor/DragHelper.h"

// Chooses the room or element that is tapped, and drags the chosen element along its wall.
class SelectTool : public Tool {
public:
    explicit SelectTool(RoomManager& editor) : Tool(editor), m_dragged(editor) {}

    void Press(const TouchPoint& touch) override;
    void Drag(const TouchPoint& from, const TouchPoint& to) override;
    void DragEnd() override;
    void Tap(const TouchPoint& touch, bool held) override;
    void CancelGesture() override;

private:
    DragHelper m_dragged;
    bool m_drags = false;
};
