#include "ui/entry/Calculation.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/Numbers.h"

namespace {

struct Operation {
    std::string_view sign;
    double (*result)(double, double);  // in hundredths, which are whole: 0,1 + 0,2 is 0,3
};

constexpr Operation OPERATIONS[] = {
    {"+", [](double a, double b) { return a + b; }},
    {"-", [](double a, double b) { return a - b; }},
    {"×", [](double a, double b) { return a * b / 100; }},
    {"÷", [](double a, double b) { return b == 0 ? 0 : a * 100 / b; }},
};

double Hundredths(const std::string& typed) {
    const double endless = typed.size() > 1 ? std::numeric_limits<double>::infinity() : 0;  // nothing, or only a minus
    return std::nearbyint(Numbers::Parse<double>(typed).value_or(endless) * 100);
}

}

Calculation::Calculation(double value, InputType type)
    : m_opened(value), m_first(Numbers::DoubleToString(value, type == InputType::Integer ? "0" : "0.##")) {}

bool Calculation::Press(std::string_view key) {
    const bool isDigit = key.size() == 1 && key[0] >= '0' && key[0] <= '9';
    if (m_opened && (isDigit || key == ",")) m_first.clear();
    m_opened.reset();

    std::string& number = m_operator.empty() ? m_first : m_second;
    const std::size_t comma = number.find(',');
    if (isDigit) {
        if (number == "0") number.clear();
        number += key;
        return comma == number.npos || number.size() - comma <= 3;
    } else if (key == ",") {
        if (comma == number.npos) number += number.empty() ? "0," : ",";
    } else if (key == "Back") {
        number.empty() ? DropOperation() : number.pop_back();
    } else if (key == "CE") {
        number.clear();
    } else if (key == "C") {
        *this = {};
    } else if (key == "=" || !m_operator.empty() || Hundredths(m_first) != 0) {
        if (!m_second.empty()) m_first = Numbers::DoubleToString(Value(), "0.##");
        DropOperation();
        if (key != "=") m_operator = key;
    }
    return true;
}

void Calculation::DropOperation() {
    m_operator.clear();
    m_second.clear();
}

double Calculation::Value() const {
    if (m_opened) return *m_opened;
    const double first = Hundredths(m_first);
    if (m_second.empty()) return first / 100;
    const auto operation = std::ranges::find(OPERATIONS, m_operator, &Operation::sign);
    return std::nearbyint(operation->result(first, Hundredths(m_second))) / 100;  // halves to the even neighbour
}

std::string Calculation::Shown() const {
    const std::string& number = m_operator.empty() ? m_first : m_second;
    return number.empty() ? "0" : number;
}

std::string Calculation::Pending() const { return m_operator.empty() ? "" : m_first + " " + m_operator; }
