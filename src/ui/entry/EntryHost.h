#pragma once

#include <functional>
#include <memory>

#include "engine/base/Event.h"
#include "engine/base/Vector.h"

// What the entry of wall lengths, WandmassEingabe, needs of the screen around the plan. The screen sets Current before
// it shows any walls.
class EntryHost {
public:
    static inline std::unique_ptr<EntryHost> Current;

    virtual ~EntryHost() = default;

    Event<> OnLeave;  // the screen raises it to cancel the entry

    // What a click on this pixel of the plan does after the length has been stored: it selects the room under the
    // pixel. Null: nothing.
    virtual std::function<void()> ChoiceAt(vec2) const { return nullptr; }

    virtual void LengthsBegin() = 0;  // hides the screen's controls and saves the camera position
    // Restores the controls and the camera position. The assistant, if active and not cancelled, goes on to the
    // windows, radiators and doors of the room.
    virtual void LengthsEnd(bool cancelled) = 0;
};
