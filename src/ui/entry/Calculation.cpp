#include "ui/entry/Calculation.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/Numbers.h"

namespace {

struct Operation {
    std::string_view Sign;
    // Takes integral hundredths, because 0.1 + 0.2 is not exactly 0.3 in binary.
    double (*Result)(double, double);
};

constexpr Operation OPERATIONS[] = {
    {"+", [](double a, double b) { return a + b; }},
    {"-", [](double a, double b) { return a - b; }},
    {"×", [](double a, double b) { return a * b / 100; }},
    {"÷", [](double a, double b) { return b == 0 ? 0 : a * 100 / b; }},
};

double Hundredths(const std::string& typed) {
    // An empty text and a lone minus mean 0; any other text without a value is too large for a double.
    const double endless = typed.size() > 1 ? std::numeric_limits<double>::infinity() : 0;
    return std::nearbyint(Numbers::Parse<double>(typed).value_or(endless) * 100);
}

}

Calculation::Calculation(double value, InputType type, int maxDigits)
    : m_type(type), m_maxDigits(maxDigits), m_initial(value),
      m_first(Numbers::DoubleToString(value, type == InputType::Integer ? "0" : "0.##")) {}

I18n_String Calculation::Press(std::string_view key) {
    const bool isDigit = key.size() == 1 && key[0] >= '0' && key[0] <= '9';
    if (m_initial && (isDigit || key == ",")) m_first.clear();
    m_initial.reset();

    std::string& number = m_operator.empty() ? m_first : m_second;
    if (isDigit) {
        return AddDigit(number, key);
    } else if (key == ",") {
        if (number.find(',') == number.npos) number += number.empty() ? "0," : ",";
    } else if (key == "Back") {
        number.empty() ? DropOperation() : number.pop_back();
    } else if (key == "CE") {
        number.clear();
    } else if (key == "C") {
        m_first.clear();
        DropOperation();
    } else if (key == "=" || !m_operator.empty() || Hundredths(m_first) != 0) {
        if (!m_second.empty()) m_first = Numbers::DoubleToString(Value(), "0.##");
        DropOperation();
        if (key != "=") m_operator = key;
        return KeepInRange(m_first);
    }
    return {};
}

I18n_String Calculation::AddDigit(std::string& number, std::string_view digit) const {
    if (number == "0") number.clear();
    const std::size_t comma = number.find(',');
    // A second operand, such as a factor, may always have decimals.
    const std::size_t decimals = m_type == InputType::Integer && m_operator.empty() ? 0 : 2;
    const int digits = int(number.size()) - number.starts_with('-');
    if (comma == number.npos && digits >= m_maxDigits) return TooManyDigits(m_maxDigits);
    if (comma != number.npos && number.size() - comma > decimals)
        return {"Maximale Anzahl an Nachkommastellen (" + std::to_string(decimals) + ") erreicht!",
                "Maximum number of decimal places (" + std::to_string(decimals) + ") reached!"};
    number += digit;
    return KeepInRange(number);
}

I18n_String Calculation::KeepInRange(std::string& number) const {
    const Limit most = UpperLimitOf(m_type);
    if (Hundredths(number) <= most.Value * 100) return {};
    number = Numbers::DoubleToString(most.Value, "0");
    return most.Why;
}

void Calculation::DropOperation() {
    m_operator.clear();
    m_second.clear();
}

double Calculation::Value() const {
    if (m_initial) return *m_initial;
    const double first = Hundredths(m_first);
    if (m_second.empty()) return first / 100;
    const auto operation = std::ranges::find(OPERATIONS, m_operator, &Operation::Sign);
    // Rounds halves to the even neighbour.
    return std::nearbyint(operation->Result(first, Hundredths(m_second))) / 100;
}

std::string Calculation::Shown() const {
    const std::string& number = m_operator.empty() ? m_first : m_second;
    return number.empty() ? "0" : number;
}

std::string Calculation::Pending() const { return m_operator.empty() ? "" : m_first + " " + m_operator; }
