#pragma once

#include <string>
#include <string_view>

#include "ui/controls/NumberEntry.h"

// What has been typed on a keypad, and what comes of it: a pocket calculator that works from left to right. Everything
// is a whole number of hundredths, so that typing and taking back lose nothing.
class Calculation {
public:
    enum class Warning { None, Digits, Decimals, Whole };

    Calculation() = default;
    Calculation(double value, InputType type, int maxDigits);  // begins with what its field shows

    // One of 0 to 9 , + - × ÷ = C CE Back Erase. The first digit or comma begins a new number. Back takes the comma
    // with the first decimal, which is seen; Erase is for who types without looking, and takes one letter.
    Warning Press(std::string_view key);
    void DropOperation();  // the first number is kept

    double Value() const { return m_first.hundredths / 100; }  // the first number, or the result
    bool HasTooManyDigits() const;                             // a result may
    std::string Shown() const;                                 // the number that is being typed
    std::string Pending() const;                               // "3,75 +"

    bool IsUntouched() const { return m_isUntouched; }  // still the value with which the keypad was opened
    InputType Type() const { return m_type; }
    int MaxDigits() const { return m_maxDigits; }

private:
    struct Number {
        double hundredths = 0;  // whole
        bool comma = false;
        int decimals = 0;  // typed ones; a last 0 counts
    };
    static Number NumberOf(double hundredths);

    const Number& Current() const { return m_operator.empty() ? m_first : m_second; }
    Number& Current() { return m_operator.empty() ? m_first : m_second; }
    Warning TypeDigit(int digit);
    void TakeBack(bool keepsComma);
    void Operate(std::string_view sign);
    void Calculate();

    InputType m_type = InputType::Float;
    int m_maxDigits = 3;
    Number m_first, m_second;
    std::string m_operator;  // empty: none is pending
    bool m_isTyped = false;  // something has been typed since
    bool m_isUntouched = true;
};
