#pragma once

#include "engine/scene/Component.h"

// What a hand aims at. It is still on its way while what the user has just done moves things.
class Aim {
public:
    void Remember();  // where all controls are seen, before something may move them
    void Forget() { m_moments.clear(); }
    // From a pixel to where the control is now that was seen there. None: something else of its list has come instead.
    std::optional<vec2> WayFrom(vec2 pixel);

private:
    struct Seen {
        Ref<Object> Control;
        Area Box, Part;     // all of it, and what its list shows
        const void* Thing;  // for which its row stood
    };
    struct Moment {
        double Until;
        std::vector<Seen> Controls;  // from below to the uppermost
    };
    void ForgetOld();

    std::vector<Moment> m_moments;
};
