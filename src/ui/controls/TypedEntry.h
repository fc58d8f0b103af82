#pragma once

#include <optional>

#include "engine/input/Input.h"
#include "ui/controls/FieldProperty.h"

// What the user types, key by key, to choose an entry of an open list.
class TypedEntry {
public:
    // The entry that is meant after this key, or else the one that was chosen before the typing: a year that is not on
    // offer chooses no other. Begins anew after a pause, and where another one was chosen meanwhile. None if the key
    // types nothing.
    std::optional<int> Take(const Stroke& stroke, const PropertyList& list, int chosen);
    // The user goes on.
    bool IsEndedBy(const Stroke& stroke) const { return stroke.Is(Key::Tab) && m_isOnOffer; }
    // The user goes on from what is not on offer: no other entry may be reached by that, as Enter would choose it.
    bool KeepsOpen(const Stroke& stroke, int chosen);

private:
    std::string m_text;
    double m_last = 0;
    int m_before = -1, m_meant = -1;
    bool m_isOnOffer = false;
};
