#pragma once

#include <vector>

#include "base/I18n.h"
#include "data/StoredValue.h"

class Record;

// A value of a record as templates and pages know it: by the name that its class gives it, as a text. See
// Record::Named.
class NamedValue {
public:
    const char* Name() const { return m_name; }
    Record& Owner() const { return m_record; }

    virtual std::string Text() const = 0;                  // as templates write it: Satteldach, true, 2.5
    virtual void Enter(const std::string& text) = 0;       // the same way; throws for what is no value of its type
    virtual bool CanEnter() const { return true; }         // else it follows from others
    virtual std::vector<std::string> Members() const = 0;  // all that it can be, if it is an enumeration
    virtual std::string Reads(const std::string& text) const = 0;  // how the user reads it: Satteldach, ja, 2,5
    std::string Shown() const;                                     // the present one, as its record reads it

    bool Is(const auto&... values) const { return ((this == &values) || ...); }

protected:
    NamedValue(Record& record, const char* name) : m_record(record), m_name(name) {}
    NamedValue(const NamedValue&) = delete;
    ~NamedValue() = default;

    Record& m_record;
    const char* m_name;
};

// What a page does with a value. A locked one can be typed at other times.
enum class Asked { Typed, Locked, Shown, Not };

// How each type is written, read and shown by the above.
template <class T>
std::string ToName(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "true" : "false";
    else if constexpr (std::is_enum_v<T>)
        return std::string(EnumNames::Name(value));
    else
        return TextOf(ToDb(value));
}

template <class T>
T FromName(const std::string& text) {
    if constexpr (std::is_same_v<T, bool>) {
        if (text == "true" || text == "false") return text == "true";
    } else if constexpr (std::is_enum_v<T>) {
        if (const auto member = EnumNames::Parse<T>(text)) return *member;
    } else if constexpr (std::is_same_v<T, DateTime>) {
        if (const auto date = DateTime::Parse(text)) return *date;
    } else if constexpr (std::is_same_v<T, int>) {
        return int(FromDb<double>(text));  // what is typed may have decimals
    } else {
        return FromDb<T>(text);
    }
    throw std::invalid_argument("\"" + text + "\" cannot be entered here");
}

template <class T>
std::string ForReader(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        return (value ? I18n_String("ja", "yes") : I18n_String("nein", "no")).Text();
    else if constexpr (std::is_same_v<T, double>)
        return Numbers::DoubleToString(value, "0.##");
    else if constexpr (std::is_same_v<T, DateTime>)
        return value.ToString("%d.%m.%Y");
    else if constexpr (requires { GetDescription(value); })
        return GetDescription(value);
    else
        return ToName(value);
}

template <class T>
std::vector<std::string> ToNames(const std::vector<T>& values) {
    std::vector<std::string> names;
    for (const T& value : values) names.push_back(ToName(value));
    return names;
}

// All that an enumeration can be; nothing for other types.
template <class T>
std::vector<std::string> MembersOf() {
    if constexpr (std::is_enum_v<T>)
        return ToNames(EnumNames::All<T>());
    else
        return {};
}
