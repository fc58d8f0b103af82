#pragma once

#include "editor/DragHelper.h"

// Chooses the room or element that is tapped, and drags the chosen element along its wall.
class SelectTool : public Tool {
public:
    explicit SelectTool(RoomManager& editor) : Tool(editor), m_dragged(editor) {}

    void Press(const Finger& touch) override;
    void Drag(const Finger& from, const Finger& to) override;
    void DragEnd() override;
    void Tap(const Finger& touch, bool held) override;
    void GiveUp() override;

private:
    DragHelper m_dragged;
    bool m_drags = false;
};
