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
    Calculation(double value, InputType type, int maxDigits);  // begins with what its field shows

    // One of 0 to 9 , + - × ÷ = C CE Back. A digit or comma as the first key begins a new number. Back takes away what
    // was typed last. Says why, if it drops a digit that the field does not have, or keeps a number within its range.
    I18n_String Press(std::string_view key);
    void DropOperation();  // the first number is kept
    void BeginAnew() { *this = {Value(), m_type, m_maxDigits}; }

    double Value() const;         // the result; what it began with is unchanged until the first key
    std::string Shown() const;    // the number that is being typed
    std::string Pending() const;  // "3,75 +"

private:
    I18n_String AddDigit(std::string& number, std::string_view digit) const;
    I18n_String KeepInRange(std::string& number) const;

    InputType m_type = InputType::Float;
    int m_maxDigits = 3;             // before the comma
    std::optional<double> m_opened;  // until the first key
    std::string m_first, m_second;   // as typed; empty is 0
    std::string m_operator;          // empty: none is pending
};
