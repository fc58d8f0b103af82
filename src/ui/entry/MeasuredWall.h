#pragma once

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
    virtual Ref<WalllengthInput> Field() const = 0;  // hears of a new length
    virtual bool IsRefused() const = 0;              // the last one, in the direction that the user has chosen
    virtual void HighlightInputfield(bool highlighted) = 0;
};
