#pragma once

#include "editor/Tool.h"

class Element;

// Marks the rooms that a gesture touches, and deletes them once the user has confirmed. A window, door or heater is
// deleted without a question, if the finger is still on it at the end.
class DeleteTool : public Tool {
public:
    using Tool::Tool;

    void Press(const TouchPoint& touch) override;
    void Drag(const TouchPoint& from, const TouchPoint& to) override;
    void DragEnd() override;
    void Tap(const TouchPoint&, bool) override { DragEnd(); }
    void CancelGesture() override;

    static void AskAndDelete(RoomManager& editor, std::vector<Ref<Raum>> rooms);

private:
    std::vector<Ref<Raum>> m_rooms;
    Ref<Element> m_element;  // element under the finger at the press; if there is one, no rooms are marked
    bool m_isOnElement = false;
};
