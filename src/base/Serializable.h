#pragma once

#include <stdexcept>
#include <string>

#include "base/Decimal.h"
#include "base/Guid.h"
#include "base/Numbers.h"

// Identifiers and decimals that keep the text of the database. They are compared as texts: 1.5 and 1.50 differ. An
// empty text means no value.

struct SerializableGuid {
    std::string Value;

    SerializableGuid() = default;
    explicit SerializableGuid(std::string value) : Value(std::move(value)) {}
    SerializableGuid(const Guid& guid) : Value(guid.ToString()) {}
    operator Guid() const {
        if (auto guid = Guid::Parse(Value)) return *guid;
        throw std::invalid_argument("\"" + Value + "\" is no identifier");
    }
    std::string ToString() const { return Value.empty() ? Value : Guid(*this).ToString(); }
    bool operator==(const SerializableGuid&) const = default;
};

struct SerializableDecimal {
    std::string Value;

    SerializableDecimal() = default;
    explicit SerializableDecimal(std::string value) : Value(std::move(value)) {}
    SerializableDecimal(const Decimal& number) : Value(number.ToString()) {}
    // Accepts a decimal comma, which files from devices with German settings contain.
    operator Decimal() const {
        if (auto number = Numbers::Parse<Decimal>(Value)) return *number;
        throw std::invalid_argument("\"" + Value + "\" is no number");
    }
    std::string ToString() const { return Value.empty() ? Value : Decimal(*this).ToString(); }
    double ToDouble() const { return Value.empty() ? 0 : double(Decimal(*this)); }
    float ToFloat() const { return float(ToDouble()); }
    bool operator==(const SerializableDecimal&) const = default;
};

template <class Json>
void to_json(Json& json, const SerializableGuid& guid) {
    json = Json::object();
    json["Value"] = guid.Value;
}
template <class Json>
void to_json(Json& json, const SerializableDecimal& number) {
    json = Json::object();
    json["Value"] = number.Value;
    json["data"] = Json::array();
}
template <class Json>
void from_json(const Json& json, SerializableGuid& guid) {
    json.at("Value").get_to(guid.Value);
}
template <class Json>
void from_json(const Json& json, SerializableDecimal& number) {
    json.at("Value").get_to(number.Value);
}

template <>
struct std::hash<SerializableGuid> {
    std::size_t operator()(const SerializableGuid& guid) const { return std::hash<std::string>()(guid.Value); }
};
