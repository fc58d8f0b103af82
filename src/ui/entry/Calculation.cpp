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

Calculation::Calculation(double value, InputType type, int maxDigits, bool english)
    : m_type(type), m_maxDigits(maxDigits), m_english(english) {
    const std::string shown = Numbers::DoubleToString(value, type == InputType::Integer ? "0" : "0.00");
    m_first = NumberOf(std::nearbyint(Numbers::Parse<double>(shown).value_or(0) * 100));
}

Calculation::Number Calculation::NumberOf(double hundredths) {
    const int decimals = std::fmod(hundredths, 100) == 0 ? 0 : std::fmod(hundredths, 10) == 0 ? 1 : 2;
    return {hundredths + 0.0, decimals > 0, decimals};
}

Calculation::Warning Calculation::Press(std::string_view key) {
    m_warning = Warning::None;
    if (m_english && (key == "," || key == ".")) key = key == "," ? "." : ",";
    const bool isPoint = key == ".";
    if (isPoint && (!IsWhole() || m_isUntouched || Current().hundredths == 0)) key = ",";
    if (key == "," && IsWhole() && m_isUntouched) return m_warning;
    const bool isDigit = key.size() == 1 && key[0] >= '0' && key[0] <= '9';
    if (m_isUntouched && (isDigit || (key == "," && !Current().comma))) {
        m_isUntouched = false;
        m_first = {};
    }

    if (isDigit)
        TypeDigit(key[0] - '0');
    else if (key == "," && !Current().comma)
        Current().comma = m_isTyped = true, Current().point = isPoint;
    else if (key == ".")
        TypePoint();
    else if (key == "Back" || key == "Erase")
        TakeBack(key == "Erase");
    else if (key == "CE")
        Current() = {};
    else if (key == "C")
        *this = {0, m_type, m_maxDigits, m_english};
    else if (IsHalf())
        m_warning = Warning::Whole;
    else if (key == "=")
        Calculate();
    else if (OperationOf(key))
        Operate(key);
    return m_warning;
}

void Calculation::TypeDigit(int digit) {
    Number& number = Current();
    m_isTyped = true;
    const double step = number.hundredths < 0 ? -digit : digit;
    if (number.group) {
        TypeInGroup(number, digit);
    } else if (!number.comma) {
        if (WholeDigits(number.hundredths) >= m_maxDigits)
            m_warning = Warning::Digits;
        else
            number.hundredths = Limited(number.hundredths * 10 + step * 100);
    } else if (IsWhole()) {
        m_warning = Warning::Whole;
    } else if (number.decimals == 2) {
        const int whole = WholeDigits(number.hundredths);
        if (number.point && whole > 0 && whole + 3 <= m_maxDigits)
            number = {(number.hundredths * 10 + step) * 100};  // it has separated thousands
        else
            m_warning = Warning::Decimals;
    } else {
        number.hundredths = Limited(number.hundredths + step * (number.decimals == 0 ? 10 : 1));
        ++number.decimals;
    }
}

bool Calculation::IsWhole() const { return m_type == InputType::Integer && m_operator.empty(); }

bool Calculation::IsHalf() const {
    const Number& number = m_operator.empty() ? m_first : m_second;
    return number.group && !number.group->empty();
}

void Calculation::TypePoint() {
    Number& number = Current();
    if (number.group || number.comma)
        m_warning = Warning::Whole;
    else
        number.group = "";
}

void Calculation::TypeInGroup(Number& number, int digit) {
    const std::string group = *number.group + char('0' + digit);
    if (group.size() < 3) {
        number.group = group;
    } else if (WholeDigits(number.hundredths) + 3 > m_maxDigits) {
        m_warning = Warning::Digits;
    } else {
        number = {number.hundredths * 1000 + std::copysign(std::stod(group) * 100, number.hundredths)};
    }
}

void Calculation::TakeBack(bool keepsComma) {
    Number& number = Current();
    if (number.group) {
        if (number.group->empty())
            number.group.reset();
        else
            number.group->pop_back();
    } else if (number.decimals == 2) {
        number = {Cut(number.hundredths, 10), true, 1, number.point};
    } else if (number.comma) {
        number = {Cut(number.hundredths, 100), keepsComma && number.decimals == 1, 0, number.point};
    } else {
        number = {Cut(number.hundredths / 10, 100)};
    }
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
        m_first = NumberOf(std::nearbyint(Limited(std::clamp(result, -MOST, MOST))));
    }
    DropOperation();
}

void Calculation::DropOperation() {
    m_operator.clear();
    m_second = {};
    m_isTyped = false;
}

double Calculation::Limited(double hundredths) {
    if (m_type != InputType::Percent && m_type != InputType::Degree) return hundredths;
    const bool isPercent = m_type == InputType::Percent;
    const double limited = std::clamp(hundredths, 0.0, isPercent ? 100'00.0 : 360'00.0);
    if (limited != hundredths) m_warning = isPercent ? Warning::Percent : Warning::Degree;
    return limited;
}

Calculation::Warning Calculation::Refuses() const {
    if (IsHalf()) return Warning::Whole;
    return WholeDigits(m_first.hundredths) > m_maxDigits ? Warning::Digits : Warning::None;
}

std::string Calculation::Shown() const {
    const Number& number = m_operator.empty() ? m_first : m_second;
    return Numbers::DoubleToString(InUnits(number), "0.##") +
           (number.group ? (m_english ? "," : ".") + *number.group : "");
}

std::string Calculation::Pending() const {
    return m_operator.empty() ? "" : Numbers::DoubleToString(Value(), "0.##") + " " + m_operator;
}
