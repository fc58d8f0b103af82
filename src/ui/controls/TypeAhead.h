#pragma once

#include <string>

#include "engine/input/Input.h"
#include "ui/controls/FieldProperty.h"

// Type-ahead for a list: finds the entry that begins with the typed text. To start anew, assign a new object.
class TypeAhead {
public:
    // Adds or removes a letter, and returns the index of the first entry that begins with the typed text, or else of
    // the entry that was marked before typing began; -1 if the key types nothing.
    int Take(const Stroke& stroke, const PropertyList& list, int marked);

private:
    std::string m_text;
    int m_before = -1;  // index of the entry marked before typing began
};
