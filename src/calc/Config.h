#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

namespace Tavun {

// Every constant of the energy calculation that a caller may want to change: heating values, CO2 factors, prices. Each
// request has a table of its own, filled with the defaults; write into Values before the calculation runs.
class Config {
public:
    using Value = std::variant<std::string, int, bool, double>;

    Config();

    std::map<std::string, Value, std::less<>> Values;

    // As a number, whatever the type; a missing entry counts as 0, a text that is no number is an error.
    double Number(std::string_view key) const;
    // The same, as the nearest whole number, and a half as the even one.
    double WholeNumber(std::string_view key) const;
    // As a text, whatever the type.
    std::string Text(std::string_view key, std::string_view missing) const;

    // Only an entry of exactly this type; anything else is an error.
    template <class T>
    T Exactly(std::string_view key) const {
        const auto entry = Values.find(key);
        if (entry == Values.end()) throw std::out_of_range("the setting " + std::string(key) + " is missing");
        return std::get<T>(entry->second);
    }
    template <class T>
    T Exactly(std::string_view key, T missing) const {
        return Values.contains(key) ? Exactly<T>(key) : missing;
    }
};

}
