#include "ui/entry/Calculation.h"

#include <algorithm>
#include <cmath>

#include "base/Numbers.h"

namespace {

struct Operation {
    std::string_view sign;
    double (*result)(double, double);  // in hundredths
};

constexpr Operation OPERATIONS[] = {
    {"+", [](double a, double b) { return a + b; }},
    {"-", [](double a, double b) { return a - b; }},
    {"×", [](double a, double b) { return a * b / 100; }},
    {"÷", [](double a, double b) { return b == 0 ? 0 : a * 100 / b; }},
};

const Operation* OperationOf(std::string_view sign) {
    const auto found = std::ranges::find(OPERATIONS, sign, &Operation::sign);
    return found == std::end(OPERATIONS) ? nullptr : found;
}

// Without what is finer than so many hundredths; never -0.
double Cut(double hundredths, double step) { return std::trunc(hundredths / step) * step + 0.0; }

int WholeDigits(double hundredths) {
    int digits = 0;
    for (double rest = std::abs(hundredths); rest >= 100; rest /= 10) ++digits;
    return digits;
}

}

Calculation::Calculation(double value, InputType type, int maxDigits) : m_type(type), m_maxDigits(maxDigits) {
    const std::string shown = Numbers::DoubleToString(value, type == InputType::Integer ? "0" : "0.00");
    m_first = NumberOf(std::nearbyint(Numbers::Parse<double>(shown).value_or(0) * 100));
}

Calculation::Number Calculation::NumberOf(double hundredths) {
    const int decimals = std::fmod(hundredths, 100) == 0 ? 0 : std::fmod(hundredths, 10) == 0 ? 1 : 2;
    return {hundredths + 0.0, decimals > 0, decimals};
}

Calculation::Warning Calculation::Press(std::string_view key) {
    const bool isDigit = key.size() == 1 && key[0] >= '0' && key[0] <= '9';
    if (m_isUntouched && (isDigit || (key == "," && !m_first.comma))) {
        m_isUntouched = false;
        m_first = {};
    }

    if (isDigit)
        return TypeDigit(key[0] - '0');
    else if (key == ",")
        Current().comma = m_isTyped = true;
    else if (key == "Back" || key == "Erase")
        TakeBack(key == "Erase");
    else if (key == "CE")
        Current() = {};
    else if (key == "C")
        *this = {0, m_type, m_maxDigits};
    else if (key == "=")
        Calculate();
    else if (OperationOf(key))
        Operate(key);
    return Warning::None;
}

Calculation::Warning Calculation::TypeDigit(int digit) {
    Number& number = Current();
    m_isTyped = true;
    const double step = number.hundredths < 0 ? -digit : digit;
    if (!number.comma) {
        if (WholeDigits(number.hundredths) >= m_maxDigits) return Warning::Digits;
        number.hundredths = number.hundredths * 10 + step * 100;
        return Warning::None;
    }
    if (m_type == InputType::Integer && m_operator.empty()) return Warning::Whole;  // a factor may have decimals
    if (number.decimals == 2) return Warning::Decimals;
    number.hundredths += step * (number.decimals == 0 ? 10 : 1);
    ++number.decimals;
    return Warning::None;
}

void Calculation::TakeBack(bool keepsComma) {
    Number& number = Current();
    if (!m_operator.empty() && number.hundredths == 0 && !number.comma) return DropOperation();
    if (number.decimals == 2)
        number = {Cut(number.hundredths, 10), true, 1};
    else if (number.comma)
        number = {Cut(number.hundredths, 100), keepsComma && number.decimals == 1};
    else
        number = {Cut(number.hundredths / 10, 100)};
}

void Calculation::Operate(std::string_view sign) {
    if (m_first.hundredths == 0) return;
    Calculate();
    m_operator = sign;
    m_isUntouched = false;
}

void Calculation::Calculate() {
    // Without a second number there is nothing to work out. Halves are rounded to even.
    if (!m_operator.empty() && m_isTyped) {
        constexpr double MOST = 1e15;  // more than any field takes, and still exact
        const double result = OperationOf(m_operator)->result(m_first.hundredths, m_second.hundredths);
        m_first = NumberOf(std::nearbyint(std::clamp(result, -MOST, MOST)));
    }
    DropOperation();
}

void Calculation::DropOperation() {
    m_operator.clear();
    m_second = {};
    m_isTyped = false;
}

bool Calculation::HasTooManyDigits() const { return WholeDigits(m_first.hundredths) > m_maxDigits; }

std::string Calculation::Shown() const { return Numbers::DoubleToString(Current().hundredths / 100, "0.##"); }

std::string Calculation::Pending() const {
    return m_operator.empty() ? "" : Numbers::DoubleToString(Value(), "0.##") + " " + m_operator;
}
