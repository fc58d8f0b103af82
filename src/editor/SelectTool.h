#pragma once

#include "editor/Tool.h"

// Chooses what is tapped, and moves the view.
class SelectTool : public Tool {
public:
    using Tool::Tool;

    void Press(const Finger& touch) override;
    void Drag(const Finger& from, const Finger& to) override;
    void Tap(const Finger& touch, bool held) override;

private:
    bool m_movesView = false;
};
