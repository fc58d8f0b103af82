#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class WalllengthInput;

// Interface of a wall for the entry of its length. The lengths shown on the plan implement it.
class MeasuredWall {
public:
    virtual ~MeasuredWall() = default;

    virtual double Length() const = 0;  // in metres
    virtual int Number() const = 0;     // position among the walls of its room, from 0
    virtual std::vector<std::shared_ptr<MeasuredWall>> WallsOfRoom() const = 0;
    virtual Ref<WalllengthInput> Field() const = 0;
    // Changes the length, after asking the user in which direction; cancelling keeps the old length. Calls `then` once
    // at the end, with true if the room cannot take the new length.
    virtual void SetLength(double metres, std::function<void(bool isRefused)> then) = 0;
    virtual void HighlightInputfield(bool highlighted) = 0;
};
