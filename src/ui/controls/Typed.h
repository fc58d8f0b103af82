#pragma once

#include <string>

#include "engine/input/Input.h"
#include "ui/controls/FieldProperty.h"

// What is typed in an open list counts as a whole, until the mark is moved in another way.
class Typed {
public:
    // After another key the first entry that begins so. If there is none, the one that was marked before; -1 if the key
    // types nothing.
    int Take(const Stroke& stroke, const PropertyList& list, int marked);

private:
    std::string m_text;
    int m_before = -1;  // the entry that was marked
};
