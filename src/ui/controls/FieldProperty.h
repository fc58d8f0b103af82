#pragma once

#include <any>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "base/I18n.h"
#include "engine/resources/Sprite.h"

// The value behind an entry of a list, of any type that has ==: a number, an enumerator, an identifier, a record ...
// Two FieldValues are equal if both type and value are equal.
class FieldValue {
public:
    FieldValue() = default;
    template <class T>
    requires(!std::is_same_v<T, FieldValue>) FieldValue(const T& value) {
        if constexpr (requires {
                          typename T::Type;
                          *value;
                      })  // a Property or Column: copy its value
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

// An entry that the user can pick from a list: its value, and the text and picture shown for it. Lists compare entries
// by address, not by value.
struct FieldProperty {
    FieldValue value;
    I18n_String i18n_text;
    std::shared_ptr<Sprite> image;  // optional

    FieldProperty(FieldValue value, I18n_String text, std::shared_ptr<Sprite> image = nullptr)
        : value(std::move(value)), i18n_text(std::move(text)), image(std::move(image)) {}
    explicit FieldProperty(const I18n_String& text, std::shared_ptr<Sprite> image = nullptr)
        : FieldProperty(text, text, std::move(image)) {}
    explicit FieldProperty(int number) : FieldProperty(number, std::to_string(number)) {}
};

using PropertyList = std::vector<std::shared_ptr<FieldProperty>>;

// Makes an entry for each value; `text(value)` returns its text.
template <class T, class Text>
PropertyList Entries(const std::vector<T>& values, const Text& text) {
    PropertyList entries;
    for (const T& value : values) entries.push_back(std::make_shared<FieldProperty>(value, text(value)));
    return entries;
}

// Makes an entry for each enumerator, with its description as text.
template <class E>
PropertyList Entries(const std::vector<E>& values) {
    return Entries(values, [](E value) -> I18n_String { return GetDescription(value); });
}

// Makes an entry for each text; its value is the index, from 0.
inline PropertyList Entries(std::initializer_list<I18n_String> texts) {
    PropertyList entries;
    for (const I18n_String& text : texts) entries.push_back(std::make_shared<FieldProperty>(int(entries.size()), text));
    return entries;
}

// Index of `property` in the list, or -1.
inline int IndexOf(const PropertyList& list, const std::shared_ptr<FieldProperty>& property) {
    for (int i = 0; i < int(list.size()); ++i)
        if (list[i] == property) return i;
    return -1;
}
// Index of the first entry with `value`, or -1.
inline int IndexOfValue(const PropertyList& list, const FieldValue& value) {
    for (int i = 0; i < int(list.size()); ++i)
        if (list[i]->value == value) return i;
    return -1;
}
