#pragma once

#include <string>
#include <utility>

// A text for the user in German and English. Text() returns the one in the language of the app.
struct I18n_String {
    std::string de, en;

    inline static int Language = 0;  // 0 German, 1 English; follows SettingsManager::Language

    I18n_String() = default;
    I18n_String(std::string universal) : de(universal), en(std::move(universal)) {}
    I18n_String(const char* universal) : I18n_String(std::string(universal)) {}
    I18n_String(std::string de, std::string en) : de(std::move(de)), en(std::move(en)) {}

    I18n_String& operator+=(const I18n_String& end) {
        de += end.de;
        en += end.en;
        return *this;
    }
    friend I18n_String operator+(I18n_String begin, const I18n_String& end) { return begin += end; }

    const std::string& Text() const { return Language == 0 ? de : en; }
    bool operator==(const I18n_String&) const = default;
};

// "1 Raum", "3 Räume"
inline I18n_String Counted(std::size_t count, const I18n_String& one, const I18n_String& several) {
    return std::to_string(count) + " " + (count == 1 ? one : several);
}
