#pragma once

#include <functional>
#include <memory>

#include "engine/base/Event.h"
#include "engine/base/Vector.h"

// What the entry of wall lengths asks of the screen around it, which sets itself here before it shows walls.
class EntryHost {
public:
    static inline std::unique_ptr<EntryHost> Current;

    virtual ~EntryHost() = default;

    Event<> OnLeave;  // nobody types lengths any more

    // What a click on the plan does once the length is taken: it chooses the room that lies there. None: it takes none.
    virtual std::function<void()> ChoiceAt(vec2) const { return nullptr; }

    virtual void LengthsBegin() = 0;  // its controls rest, and it remembers the place of the plan
    // Its controls come back, and the plan goes back to its place. The assistant goes on to the elements of the room,
    // or to where it began if the user has cancelled.
    virtual void LengthsEnd(bool cancelled) = 0;
};
