#pragma once

#include <memory>
#include <optional>

#include "base/EnumClasses.h"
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

    virtual void SetUIActive(bool active) = 0;  // its controls
    virtual bool AsksForDirection() const = 0;  // in which a room is to grow or shrink by a new length
    virtual void Save2DCamValues() = 0;
    virtual void Reset2DCam() = 0;

    // The assistant leads from the lengths to the elements of a room.
    virtual std::optional<SceneMode> AssistentStartedFromSceneMode() const = 0;  // none: it is not active
    virtual SceneMode CurrentSceneMode() const = 0;
    virtual Routine ChangeSceneMode(SceneMode mode) = 0;
    virtual Routine AutomatischeElementlogikFuerRaum(std::shared_ptr<MeasuredWall> wall) = 0;  // of this wall
    virtual void SelectRaum(std::shared_ptr<MeasuredWall> wall) = 0;
};
