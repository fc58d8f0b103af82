#pragma once

#include <stdexcept>

#include "base/EnumClasses.h"
#include "base/I18n.h"

// What the user wants is not possible. Thrown before anything has changed; whoever began it shows the text.
class Refusal : public std::runtime_error {
public:
    Refusal(I18n_String text, StatusType kind, float seconds)
        : std::runtime_error(text.de), Text(std::move(text)), Kind(kind), Seconds(seconds) {}

    I18n_String Text;
    StatusType Kind;
    float Seconds;  // how long it is shown
};
