#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "ui/controls/NumberEntry.h"

// The state of a keypad: the typed number and a pending operation. Calculates from left to right, like a pocket
// calculator.
class Calculation {
public:
    Calculation() = default;
    Calculation(double value, InputType type, int maxDigits);  // `value` is the current value of the field

    // `key` is one of 0 to 9 , + - × ÷ = C CE Back. If the first key is a digit or a comma, it replaces the initial
    // value. Returns a warning if a digit was ignored because the number would get too long, or if the number was
    // limited to its range.
    I18n_String Press(std::string_view key);
    void DropOperation();  // keeps the first number
    // Keeps the result until the next digit replaces it.
    void BeginAnew() { *this = {Value(), m_type, m_maxDigits}; }

    bool IsBegun() const { return !m_initial; }  // false before the first key
    double Value() const;                        // the result; before the first key the exact initial value
    std::string Shown() const;                   // the number that is being typed
    std::string Pending() const;                 // number and operator, such as "3,75 +"; or empty

private:
    I18n_String AddDigit(std::string& number, std::string_view digit) const;
    I18n_String KeepInRange(std::string& number) const;

    InputType m_type = InputType::Float;
    int m_maxDigits = 3;              // in front of the decimal comma
    std::optional<double> m_initial;  // none after the first key
    std::string m_first, m_second;    // both operands as typed; empty means 0
    std::string m_operator;           // empty if no operation is pending
};
