#pragma once

#include "editor/Tool.h"

class Element;

// Marks the rooms that a gesture touches, and deletes them after a question. An element goes at once, if the finger is
// still on it when it is lifted.
class DeleteTool : public Tool {
public:
    using Tool::Tool;

    void Press(const Finger& touch) override;
    void Drag(const Finger& from, const Finger& to) override;
    void DragEnd() override;
    void Tap(const Finger&, bool) override { DragEnd(); }
    void GiveUp() override;

    static void AskAndDelete(RoomManager& editor, std::vector<Ref<Raum>> rooms);

private:
    std::vector<Ref<Raum>> m_rooms;
    Ref<Element> m_element;  // on which it was pressed: then it means nothing else
    bool m_isOnElement = false;
};
