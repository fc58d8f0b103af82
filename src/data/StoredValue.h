#pragma once

#include <optional>
#include <string>
#include <type_traits>

#include "base/DateTime.h"
#include "base/EnumClasses.h"
#include "base/Numbers.h"
#include "base/Serializable.h"
#include "data/SqliteDatabase.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Property.h"

// Converts values of each type for the database and back. All types except Blob are written as text, which SQLite
// converts according to the type of the column.

inline DbValue ToDb(const std::string& text) { return text; }
inline DbValue ToDb(const char* text) { return std::string(text); }
inline DbValue ToDb(const Blob& bytes) { return bytes; }
inline DbValue ToDb(bool value) { return std::string(value ? "1" : "0"); }
inline DbValue ToDb(int value) { return std::to_string(value); }
inline DbValue ToDb(float value) { return Numbers::Stored(value); }
inline DbValue ToDb(double value) { return Numbers::Stored(value); }
inline DbValue ToDb(const Decimal& value) { return value.ToString(); }
inline DbValue ToDb(const SerializableDecimal& value) { return value.ToString(); }
inline DbValue ToDb(const Guid& value) { return value.ToString(); }
inline DbValue ToDb(const SerializableGuid& value) { return value.ToString(); }
inline DbValue ToDb(const DateTime& value) { return value.ToString(); }
inline DbValue ToDb(const std::optional<DateTime>& value) { return value ? value->ToString() : std::string(); }
template <class E>
requires std::is_enum_v<E> DbValue ToDb(E value) { return std::to_string(int(value)); }
template <class T>
DbValue ToDb(const Value<T>& property) {
    return ToDb(*property);
}

// The number of members that FromDb accepts. Other numbers and invalid texts are read as the first member.
template <class E>
inline constexpr std::size_t READABLE = EnumNames::COUNT<E>;
template <>
inline constexpr std::size_t READABLE<HouseTypes> = std::size_t(HouseTypes::Benutzerdefiniert);
template <>
inline constexpr std::size_t READABLE<AppVersion> = std::size_t(AppVersion::OrmidanApp);

// The SQL type of new columns for values of type T.
template <class T>
constexpr const char* DbType() {
    if constexpr (std::is_same_v<T, std::string>)
        return "TEXT";
    else if constexpr (std::is_same_v<T, Blob>)
        return "BLOB";
    else if constexpr (std::is_same_v<T, bool>)
        return "BOOL";
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
        return "INTEGER";
    else if constexpr (std::is_same_v<T, Guid> || std::is_same_v<T, SerializableGuid>)
        return "VARCHAR(36)";
    else if constexpr (std::is_same_v<T, DateTime> || std::is_same_v<T, std::optional<DateTime>>)
        return "DATETIME";
    else
        return "FLOAT";
}

std::string TextOf(const DbValue& value);

// Throws if a number or an identifier is expected and the text is neither empty nor valid. An invalid DateTime is read
// as the current time.
template <class T>
T FromDb(const DbValue& value) {
    if constexpr (std::is_same_v<T, Blob>) {
        auto* bytes = std::get_if<Blob>(&value);
        return bytes ? *bytes : Blob();
    } else {
        const std::string text = TextOf(value);
        if constexpr (std::is_same_v<T, std::string>) {
            return text;
        } else if constexpr (std::is_same_v<T, bool>) {
            return text == "1" || text == "True";
        } else if constexpr (std::is_enum_v<T>) {
            const auto member = Numbers::Parse<int>(text);
            return member && *member >= 0 && std::size_t(*member) < READABLE<T> ? T(*member) : T();
        } else if constexpr (std::is_same_v<T, DateTime>) {
            return DateTime::Parse(text).value_or(DateTime::Now());
        } else if constexpr (std::is_same_v<T, std::optional<DateTime>>) {
            return DateTime::Parse(text);
        } else if (text.empty()) {
            return T();
        } else if constexpr (std::is_same_v<T, Guid>) {
            return SerializableGuid(text);
        } else if constexpr (std::is_same_v<T, SerializableGuid>) {
            return Guid(T(text));
        } else if constexpr (std::is_same_v<T, SerializableDecimal>) {
            return Decimal(T(text));
        } else {
            if (auto number = Numbers::Parse<T>(text)) return *number;
            throw std::invalid_argument("\"" + text + "\" is no number");
        }
    }
}
