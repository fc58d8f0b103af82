#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "ui/controls/FieldProperty.h"

// What the user types, key by key, to choose an entry of an open list.
class TypedEntry {
public:
    // The entry that is meant after this key, or else the one that was chosen before the typing: a year that is not on
    // offer chooses no other. Begins anew after a pause, and where another one was chosen meanwhile. None if the key
    // types nothing.
    std::optional<int> Take(const Stroke& stroke, const PropertyList& list, int chosen);
    // By Tab or Enter the user goes on, or back by Control+Z, and the list may be gone. What was typed and is not on
    // offer keeps it open: it would be lost unseen. False if the key is for others.
    bool TakeEnd(const Stroke& stroke, int chosen, Event<Stroke>& goOn);

    bool IsEmpty() const { return m_text.empty(); }
    bool IsOnOffer() const { return m_isOnOffer; }  // what was typed

private:
    std::string m_text;
    double m_last = 0;
    int m_before = -1, m_meant = -1;
    bool m_isOnOffer = false, m_isRefused = false;
};
