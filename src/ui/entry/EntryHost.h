#pragma once

#include <functional>
#include <memory>

#include "engine/base/Event.h"
#include "engine/base/Vector.h"

// Interface of the screen around the plan for the entry of wall lengths (WandmassEingabe). The screen sets Current
// before it shows any walls.
class EntryHost {
public:
    static inline std::unique_ptr<EntryHost> Current;

    virtual ~EntryHost() = default;

    Event<> OnCancelRequested;  // the screen raises it to cancel the entry

    // What a click on this pixel of the plan does after the length has been stored: it selects the room under the
    // pixel. Null: the click is ignored, and the entry stays open.
    virtual std::function<void()> ClickActionAt(vec2) const { return nullptr; }

    virtual void LengthsBegin() = 0;  // hides the screen's controls and saves the camera position
    // Restores the controls and the camera position. If the assistant is active and the user has not cancelled, it goes
    // on to the windows, heaters and doors of the room.
    virtual void LengthsEnd(bool cancelled) = 0;
};
