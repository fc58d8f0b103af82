#pragma once

#include "editor/Tool.h"

class Element;

// Chooses the room or element that is tapped. A gesture that begins on the chosen window, door or heater drags it along
// its wall, as one undo step: it takes the free position nearest to the finger. Another finger may change the selection
// during the drag.
class SelectTool : public Tool {
public:
    using Tool::Tool;

    void Press(const TouchPoint& touch) override;
    void Drag(const TouchPoint& from, const TouchPoint& to) override;
    void DragEnd() override;
    void Tap(const TouchPoint& touch, bool held) override;
    void CancelGesture() override { m_editor.Sliding = {}; }

private:
    Ref<Element> m_dragged;
    bool m_drags = false;
    Decimal m_offset;  // distance along the wall from the finger to the centre of the element
};
