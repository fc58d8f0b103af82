#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/DateTime.h"
#include "engine/base/Property.h"
#include "engine/device/Preferences.h"

// The part of Setting<T> that does not depend on the type, with a list of all settings.
class StoredSetting {
public:
    // Loads all settings. Settings that are not stored yet get their defaults, which are stored.
    static void LoadAll();

protected:
    StoredSetting() { All().push_back(this); }
    ~StoredSetting() = default;
    virtual bool Load() = 0;  // false if nothing was stored, so that the default applies
    static void Flush();

private:
    static std::vector<StoredSetting*>& All();
};

struct SettingRules {
    void (*Changed)() = nullptr;
    bool (*Possible)() = nullptr;  // while it returns false, assignments are ignored
    bool AlwaysChanged = false;    // calls Changed also if the value stays the same
};

// A user setting. It is read and assigned like a variable, and each change is written to disk at once. Booleans,
// whole numbers and enumerations are stored as integers.
template <class T>
class Setting : public Value<T>, StoredSetting {
public:
    Setting(const char* key, T otherwise, SettingRules rules = {})
        : Value<T>(otherwise), m_key(key), m_otherwise(otherwise), m_rules(rules) {}

    Setting& operator=(T value) {
        const bool same = value == this->m_value;
        if ((same && !m_rules.AlwaysChanged) || (m_rules.Possible && !m_rules.Possible())) return *this;
        if (!same) {
            this->m_value = std::move(value);
            Store();
            Flush();
        }
        if (m_rules.Changed) m_rules.Changed();
        return *this;
    }

private:
    bool Load() override {
        this->m_value = m_otherwise;
        if (Preferences::Has(m_key)) {
            Read(this->m_value);
            return true;
        }
        Store();
        return false;
    }
    void Store() const {
        if constexpr (std::is_same_v<T, std::optional<DateTime>>) {
            Preferences::Set(m_key, this->m_value ? this->m_value->ToString() : "");
        } else if constexpr (std::is_same_v<T, std::string>) {
            Preferences::Set(m_key, this->m_value);
        } else {
            static_assert(std::is_integral_v<T> || std::is_enum_v<T>, "decimal places would be lost");
            Preferences::Set(m_key, int(this->m_value));
        }
    }
    void Read(std::string& value) const { value = Preferences::Get(m_key, value); }
    void Read(std::optional<DateTime>& value) const { value = DateTime::Parse(Preferences::Get(m_key, std::string())); }
    void Read(bool& value) const { value = Preferences::Get(m_key, 0) == 1; }
    template <class Number>
    void Read(Number& value) const {
        value = Number(Preferences::Get(m_key, int(value)));
    }

    const char* const m_key;
    const T m_otherwise;
    const SettingRules m_rules;
};
