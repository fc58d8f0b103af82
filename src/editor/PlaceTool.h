#pragma once

#include "editor/Tool.h"

// Places a window, door or heater on the wall that is tapped. A tap inside a room only chooses the room.
class PlaceTool : public Tool {
public:
    using Tool::Tool;

    void Tap(const TouchPoint& touch, bool held) override;
};
