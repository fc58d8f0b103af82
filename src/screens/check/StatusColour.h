#pragma once

#include "base/EnumClasses.h"
#include "engine/base/Colour.h"

// How strips, rings and lines show how far something is filled in.
inline Colour ColourOf(Status status) {
    switch (status) {
        case Status::Teilweise: return Colour::Of(0xFFFF64);
        case Status::Vollstaendig: return Colour::Of(0x19D219);
        case Status::Kritisch: return Colour::Of(0xD21919);
        default: return {0, 0, 0, 0};
    }
}
