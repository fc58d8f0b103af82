#pragma once

#include <any>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "base/I18n.h"
#include "engine/resources/Sprite.h"

// What an entry stands for: a number, a member of an enumeration, an identifier, a record ... Two are equal when they
// hold equal values of one type.
class FieldValue {
public:
    FieldValue() = default;
    template <class T>
    requires(!std::is_same_v<T, FieldValue>) FieldValue(const T& value) {
        if constexpr (requires {
                          typename T::Type;
                          *value;
                      })  // a property: its bare value
            Take<typename T::Type>(*value);
        else if constexpr (std::is_convertible_v<T, std::string_view>)
            Take<std::string>(std::string(value));
        else
            Take<T>(value);
    }

    template <class T>
    bool Is() const {
        return std::any_cast<T>(&m_value);
    }
    template <class T>
    const T& As() const {
        return std::any_cast<const T&>(m_value);
    }
    explicit operator bool() const { return m_value.has_value(); }
    bool operator==(const FieldValue& other) const {
        return m_value.type() == other.m_value.type() && (!m_equal || m_equal(m_value, other.m_value));
    }

private:
    template <class T>
    void Take(T value) {
        m_value = std::move(value);
        m_equal = [](const std::any& a, const std::any& b) { return *std::any_cast<T>(&a) == *std::any_cast<T>(&b); };
    }

    std::any m_value;
    bool (*m_equal)(const std::any&, const std::any&) = nullptr;
};

// An entry that the user can pick: what it stands for, and how it looks. Two entries are the same only if they are the
// same object.
struct FieldProperty {
    FieldValue value;
    I18n_String i18n_text;
    std::shared_ptr<Sprite> image;  // or none

    FieldProperty(FieldValue value, I18n_String text, std::shared_ptr<Sprite> image = nullptr)
        : value(std::move(value)), i18n_text(std::move(text)), image(std::move(image)) {}
    explicit FieldProperty(const I18n_String& text, std::shared_ptr<Sprite> image = nullptr)
        : FieldProperty(text, text, std::move(image)) {}
    explicit FieldProperty(int number) : FieldProperty(number, std::to_string(number)) {}
};

using PropertyList = std::vector<std::shared_ptr<FieldProperty>>;

// One for each value; `text` tells how it reads.
template <class T, class Text>
PropertyList Entries(const std::vector<T>& values, const Text& text) {
    PropertyList entries;
    for (const T& value : values) entries.push_back(std::make_shared<FieldProperty>(value, text(value)));
    return entries;
}

// Those of enumerations read as their descriptions.
template <class E>
PropertyList Entries(const std::vector<E>& values) {
    return Entries(values, [](E value) -> I18n_String { return GetDescription(value); });
}

// The value of each text is its place, from 0.
inline PropertyList Entries(std::initializer_list<I18n_String> texts) {
    PropertyList entries;
    for (const I18n_String& text : texts) entries.push_back(std::make_shared<FieldProperty>(int(entries.size()), text));
    return entries;
}

// Where an entry, or the first one with a value, stands in a list; -1 if it does not.
inline int IndexOf(const PropertyList& list, const std::shared_ptr<FieldProperty>& property) {
    for (int i = 0; i < int(list.size()); ++i)
        if (list[i] == property) return i;
    return -1;
}
inline int IndexOfValue(const PropertyList& list, const FieldValue& value) {
    for (int i = 0; i < int(list.size()); ++i)
        if (list[i]->value == value) return i;
    return -1;
}
