#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "ui/controls/NumberEntry.h"

// What has been typed on a keypad, and what comes of it: a pocket calculator that works from left to right. Everything
// is a whole number of hundredths, so that typing and taking back lose nothing.
class Calculation {
public:
    enum class Warning { None, Digits, Decimals, Whole, Degree, Percent };

    Calculation() = default;
    // Begins with what its field shows. In English a comma and a point are the other way round.
    Calculation(double value, InputType type, int maxDigits, bool english = false);

    // One of 0 to 9 , . + - × ÷ = C CE Back Erase. The first digit or comma begins a new number. A point is a comma,
    // unless it can only separate thousands: 1.500 is 1500. Back takes the comma with the first decimal, which is seen;
    // Erase is for who types without looking, and takes one letter.
    Warning Press(std::string_view key);
    void DropOperation();  // the first number is kept

    Warning Refuses() const;  // why the result cannot be taken, if so

    double Value() const { return InUnits(m_first); }  // the first number, or the result
    std::string Shown() const;                         // the number that is being typed
    std::string Pending() const;                       // "3,75 +"

    bool IsUntouched() const { return m_isUntouched; }  // still the value with which the keypad was opened
    InputType Type() const { return m_type; }
    int MaxDigits() const { return m_maxDigits; }

private:
    struct Number {
        double hundredths = 0;  // whole
        bool comma = false;
        int decimals = 0;                    // typed ones; a last 0 counts
        bool point = false;                  // that is how the comma was typed
        std::optional<std::string> group{};  // typed after a point, until three digits make it a part of the number
    };
    static Number NumberOf(double hundredths);
    static double InUnits(const Number& number) { return number.hundredths / 100; }

    Number& Current() { return m_operator.empty() ? m_first : m_second; }
    void TypeDigit(int digit);
    void TypeInGroup(Number& number, int digit);
    void TypePoint();
    bool IsWhole() const;  // what is typed must be; a factor may have decimals
    bool IsHalf() const;   // 1.5 is no whole number, and 1.500 not complete
    void TakeBack(bool keepsComma);
    void Operate(std::string_view sign);
    void Calculate();
    double Limited(double hundredths);

    InputType m_type = InputType::Float;
    int m_maxDigits = 3;
    bool m_english = false;
    Number m_first, m_second;
    std::string m_operator;  // empty: none is pending
    bool m_isTyped = false;  // something has been typed since
    bool m_isUntouched = true;
    Warning m_warning = Warning::None;
};
