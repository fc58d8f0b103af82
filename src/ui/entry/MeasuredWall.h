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
    virtual void HighlightInputfield(bool highlighted) = 0;
};

// The screen around it, which sets itself here before it shows walls.
class RoomCapture {
public:
    static inline std::unique_ptr<RoomCapture> Current;

    virtual ~RoomCapture() = default;

    Event<> OnLeave;  // nobody types lengths any more

    virtual void LengthsBegin() = 0;            // its controls rest, and it remembers the place of the plan
    virtual bool AsksForDirection() const = 0;  // in which a room is to grow or shrink by a new length
    // Its controls come back, and the plan goes back to its place. The assistant goes on to the elements of the room,
    // or to where it began if the user has cancelled.
    virtual void LengthsEnd(bool cancelled) = 0;
};
