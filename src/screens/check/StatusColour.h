#pragma once

#include "base/EnumClasses.h"
#include "engine/resources/Palette.h"

// The colour in which strips, rings and lines show a Status.
inline Colour ColourOf(Status status) {
    switch (status) {
        case Status::Teilweise: return Palette<"partly">;
        case Status::Vollstaendig: return Palette<"complete">;
        case Status::Kritisch: return Palette<"critical">;
        default: return {0, 0, 0, 0};
    }
}
