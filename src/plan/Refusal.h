#pragma once

#include <stdexcept>

#include "base/EnumClasses.h"
#include "base/I18n.h"

// Thrown when the user asks for something that is not possible. `RoomManager::Do` then rolls the operation back and
// shows the text to the user.
class Refusal : public std::runtime_error {
public:
    Refusal(I18n_String text, StatusType kind, float seconds)
        : std::runtime_error(text.de), Text(std::move(text)), Kind(kind), Seconds(seconds) {}

    I18n_String Text;
    StatusType Kind;
    float Seconds;  // how long the message is shown
};
