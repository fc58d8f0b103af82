#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "ui/controls/NumberEntry.h"

// What has been typed on a keypad, letter by letter, and what comes of it: a pocket calculator that works from left to
// right.
class Calculation {
public:
    Calculation() = default;
    Calculation(double value, InputType type);  // begins with what its field shows

    // One of 0 to 9 , + - × ÷ = C CE Back. A digit or comma as the first key begins a new number. Back takes away what
    // was typed last. False: there are more than the two decimals to which a number is rounded.
    bool Press(std::string_view key);
    void DropOperation();  // the first number is kept

    double Value() const;         // the result; what it began with is unchanged until the first key
    std::string Shown() const;    // the number that is being typed
    std::string Pending() const;  // "3,75 +"

private:
    std::optional<double> m_opened;  // until the first key
    std::string m_first, m_second;   // as typed; empty is 0
    std::string m_operator;          // empty: none is pending
};
