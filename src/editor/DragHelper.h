#pragma once

#include "editor/Tool.h"

class Element;

// Slides the chosen window, door or heater along its wall, in both rooms of a door, whatever another finger chooses
// meanwhile. The finger must have been put on it. It stops where something else stands, and ends as one step.
class DragHelper {
public:
    explicit DragHelper(RoomManager& editor) : m_editor(editor) {}

    bool Press(const Finger& touch);  // false: the finger is somewhere else
    void Drag(const Finger& to);
    void DragEnd();
    void GiveUp();

private:
    Element* Held() const;

    RoomManager& m_editor;
    Ref<Record> m_held;
    Decimal m_offset;  // from the finger to its middle
};
