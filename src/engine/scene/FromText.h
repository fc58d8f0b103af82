#pragma once

#include <charconv>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/Object.h"

// Parses the values in templates: FromText<T>::Read(text, value, object) returns false if the text is invalid. `object`
// is the object whose property is set. Other folders add specialisations for their types.
template <class T>
struct FromText;

// Parses a value outside of templates, where there is no object. Throws if the text is invalid.
template <class T>
T Parsed(std::string_view text) {
    T value{};
    if (!FromText<T>::Read(text, value, nullptr))
        throw std::invalid_argument("'" + std::string(text) + "' can't be read");
    return value;
}

// Calls `use` for each part between separators, without surrounding blanks. Empty parts are skipped.
template <class Use>
void SplitText(std::string_view text, char separator, Use use) {
    while (true) {
        const auto end = text.find(separator);
        std::string_view part = text.substr(0, end);
        while (part.starts_with(' ')) part.remove_prefix(1);
        while (part.ends_with(' ')) part.remove_suffix(1);
        if (!part.empty()) use(part);
        if (end == text.npos) return;
        text.remove_prefix(end + 1);
    }
}

template <class T>
requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) struct FromText<T> {
    static bool Read(std::string_view text, T& value, const Object* = nullptr) {
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        return error == std::errc() && end == text.data() + text.size();
    }
};

template <>
struct FromText<bool> {
    static bool Read(std::string_view text, bool& value, const Object*) {
        value = text == "true";
        return value || text == "false";
    }
};

template <>
struct FromText<std::string> {
    static bool Read(std::string_view text, std::string& value, const Object*) {
        value = text;
        return true;
    }
};

template <class E>
requires std::is_enum_v<E>
struct FromText<E> {
    static bool Read(std::string_view text, E& value, const Object*) {
        const auto found = EnumNames::Parse<E>(text);
        if (found) value = *found;
        return found.has_value();
    }
};

// Vectors: numbers separated by blanks, or a single number for all components.
template <int N>
struct FromText<glm::vec<N, float>> {
    static bool Read(std::string_view text, glm::vec<N, float>& value, const Object*) {
        int count = 0;
        bool good = true;
        SplitText(text, ' ', [&](std::string_view part) {
            good = good && count < N && FromText<float>::Read(part, value[count]);
            ++count;
        });
        if (good && count == 1) value = glm::vec<N, float>(value[0]);
        return good && (count == 1 || count == N);
    }
};

// The named colours of assets/styles.xml.
std::map<std::string, Colour, std::less<>>& NamedColours();

template <>
struct FromText<Colour> {
    static bool Read(std::string_view text, Colour& value, const Object*) {
        if (const auto parsed = Colour::Parse(text)) {
            value = *parsed;
            return true;
        }
        const auto named = NamedColours().find(text);
        if (named == NamedColours().end()) return false;
        value = named->second;
        return true;
    }
};

template <class T>
struct FromText<std::optional<T>> {
    static bool Read(std::string_view text, std::optional<T>& value, const Object* object) {
        return FromText<T>::Read(text, value.emplace(), object);
    }
};

// Lists: values separated by commas.
template <class T>
struct FromText<std::vector<T>> {
    static bool Read(std::string_view text, std::vector<T>& values, const Object* object) {
        values.clear();
        bool good = true;
        SplitText(text, ',', [&](std::string_view part) {
            T value{};
            good = FromText<T>::Read(part, value, object) && good;
            values.push_back(std::move(value));
        });
        return good;
    }
};

// Finds an object by its path relative to `object`; ".." is the parent.
Ref<Object> FindFrom(const Object& object, std::string_view path);

template <class T>
struct FromText<Ref<T>> {
    static bool Read(std::string_view text, Ref<T>& value, const Object* object) {
        const Ref<Object> found = FindFrom(*object, text);
        if constexpr (std::is_same_v<T, Object>)
            value = found;
        else
            value = found ? found->Get<T>() : nullptr;
        return bool(value);
    }
};
