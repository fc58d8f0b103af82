#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

class WalllengthInput;

// A wall as the entry of its length sees it. Those of the building are such.
class MeasuredWall {
public:
    virtual ~MeasuredWall() = default;

    virtual double Length() const = 0;  // metres
    virtual int Number() const = 0;     // around its room, from 0
    virtual std::vector<std::shared_ptr<MeasuredWall>> WallsOfRoom() const = 0;
    virtual Ref<WalllengthInput> Field() const = 0;
    // Gives it another length, perhaps after a question to the user, who may leave it as it was. At the end it is told
    // once whether the length was refused.
    virtual void SetLength(double metres, std::function<void(bool isRefused)> then) = 0;
    virtual void HighlightInputfield(bool highlighted) = 0;
};
