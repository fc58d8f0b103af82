#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

namespace Tavun {

// The settings of an energy calculation, such as heating values, CO2 factors and prices. Each request has its own,
// which begin with the defaults; to change them, write into Values before the calculation runs.
class Config {
public:
    using Value = std::variant<std::string, int, bool, double>;

    Config();

    std::map<std::string, Value, std::less<>> Values;

    // An entry of any type as a number. Returns 0 for a missing entry; throws for a text that is no number.
    double Number(std::string_view key) const;
    // An entry of any type as a number, rounded to the nearest integer, and halves to the even one.
    double WholeNumber(std::string_view key) const;
    // An entry of any type as a text. Returns `missing` if there is no entry.
    std::string Text(std::string_view key, std::string_view missing) const;

    // An entry that has exactly the type T. Throws for any other type, and for a missing entry without a default.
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
