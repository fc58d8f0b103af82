#pragma once

#include "editor/Tool.h"

// Marks the rooms that a gesture touches, and deletes them after a question. An element goes with a tap.
class DeleteTool : public Tool {
public:
    using Tool::Tool;

    void Press(const Finger& touch) override;
    void Drag(const Finger& from, const Finger& to) override;
    void DragEnd() override;
    void Tap(const Finger& touch, bool held) override;
    void GiveUp() override;

    static void AskAndDelete(RoomManager& editor, std::vector<Ref<Raum>> rooms);

private:
    std::vector<Ref<Raum>> m_rooms;
};
