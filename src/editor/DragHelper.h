#pragma once

#include "editor/Tool.h"

class Element;

// Drags the chosen window, door or heater along its wall, as one undo step. The gesture must begin on the element,
// which takes the free position nearest to the finger. Another finger may change the selection during the drag.
class DragHelper {
public:
    explicit DragHelper(RoomManager& editor) : m_editor(editor) {}

    bool Press(const TouchPoint& touch);  // whether the finger is on the chosen element
    void Drag(const TouchPoint& to);
    void DragEnd();
    void CancelGesture();

private:
    Element* Held() const;

    RoomManager& m_editor;
    Ref<Record> m_held;
    Decimal m_offset;  // distance along the wall from the finger to the centre of the element
};
