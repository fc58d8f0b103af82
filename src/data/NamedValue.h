#pragma once

#include <vector>

#include "base/I18n.h"
#include "data/StoredValue.h"

class Record;

// A value of a record that templates and pages access by name and as a text, see Record::FindValue.
class NamedValue {
public:
    const char* Name() const { return m_name; }
    Record& Owner() const { return m_record; }

    virtual std::string Text() const = 0;                  // in template syntax: Satteldach, true, 2.5
    virtual void Enter(const std::string& text) = 0;       // in template syntax; throws if the type has no such value
    virtual bool CanEnter() const { return true; }         // false: the value is computed and read-only
    virtual std::vector<std::string> Members() const = 0;  // all members of an enumeration, else empty
    // Converts a value in template syntax to text for the user: ja, 2,5
    virtual std::string TextForUser(const std::string& text) const = 0;
    std::string Shown() const;  // the current value as text for the user

    bool Is(const auto&... values) const { return ((this == &values) || ...); }  // whether it is one of these objects

protected:
    NamedValue(Record& record, const char* name) : m_record(record), m_name(name) {}
    NamedValue(const NamedValue&) = delete;
    ~NamedValue() = default;

    Record& m_record;
    const char* m_name;
};

// How a page shows a value: as a field, as a field that is disabled for now, as read-only text, or not at all.
enum class FieldMode { Editable, Locked, Shown, Hidden };

// Converts a value to template syntax (ToName), from template syntax (FromName) and to text for the user (ToUserText).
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
        return int(FromDb<double>(text));  // typed numbers may have decimal places
    } else {
        return FromDb<T>(text);
    }
    throw std::invalid_argument("\"" + text + "\" cannot be entered here");
}

template <class T>
std::string ToUserText(const T& value) {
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

// All members of an enumeration; empty for other types.
template <class T>
std::vector<std::string> MembersOf() {
    if constexpr (std::is_enum_v<T>)
        return ToNames(EnumNames::All<T>());
    else
        return {};
}
