#include "base/DateTime.h"

#include <chrono>
#include <cstdio>
#include <ctime>

namespace {

std::tm Local(std::int64_t seconds) {
    const std::time_t time = seconds;
    std::tm fields{};
    localtime_r(&time, &fields);
    return fields;
}

std::int64_t FromLocal(std::tm fields) {
    fields.tm_isdst = -1;
    return std::mktime(&fields);
}

// The next part of a format: a letter and how often it is repeated.
std::string_view NextPart(std::string_view format) {
    const auto end = format.find_first_not_of(format.front());
    return format.substr(0, std::string_view("yMdHmsz").find(format.front()) == std::string_view::npos ? 1 : end);
}

// What a part of a format stands for; the year is counted from 1900 and the month from 0.
int* FieldOf(char letter, std::tm& fields) {
    switch (letter) {
        case 'y': return &fields.tm_year;
        case 'M': return &fields.tm_mon;
        case 'd': return &fields.tm_mday;
        case 'H': return &fields.tm_hour;
        case 'm': return &fields.tm_min;
        case 's': return &fields.tm_sec;
    }
    return nullptr;
}
int FirstValue(char letter) { return letter == 'y' ? 1900 : letter == 'M' ? 1 : 0; }

// Two or four digits.
std::optional<int> TakeNumber(std::string_view& text, std::size_t digits) {
    if (text.size() < digits) return std::nullopt;
    int number = 0;
    for (const char c : text.substr(0, digits)) {
        if (c < '0' || c > '9') return std::nullopt;
        number = number * 10 + (c - '0');
    }
    text.remove_prefix(digits);
    return number;
}

}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    std::tm fields{};
    fields.tm_year = year - 1900, fields.tm_mon = month - 1, fields.tm_mday = day;
    fields.tm_hour = hour, fields.tm_min = minute, fields.tm_sec = second;
    m_seconds = FromLocal(fields);
}

DateTime DateTime::Now() {
    DateTime now;
    now.m_seconds = std::time(nullptr);
    return now;
}

std::string DateTime::ToString(std::string_view format) const {
    std::tm fields = Local(m_seconds);
    std::string text;
    while (!format.empty()) {
        const std::string_view part = NextPart(format);
        format.remove_prefix(part.size());
        char piece[32];
        if (part.front() == 'z') {
            const int minutes = int(std::abs(fields.tm_gmtoff) / 60);
            std::snprintf(piece, sizeof piece, "%c%02d:%02d", fields.tm_gmtoff < 0 ? '-' : '+', minutes / 60,
                          minutes % 60);
        } else if (const int* field = FieldOf(part.front(), fields)) {
            const int value = *field + FirstValue(part.front());
            std::snprintf(piece, sizeof piece, "%0*d", int(part.size()), part == "yy" ? value % 100 : value);
        } else {
            std::snprintf(piece, sizeof piece, "%c", part.front());
        }
        text += piece;
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view format) {
    std::tm fields{};
    fields.tm_mday = 1;
    std::optional<int> offset;  // minutes
    while (!format.empty()) {
        const std::string_view part = NextPart(format);
        format.remove_prefix(part.size());
        if (text.empty()) return std::nullopt;
        if (int* field = FieldOf(part.front(), fields)) {
            const auto number = TakeNumber(text, part.size());
            if (!number) return std::nullopt;
            *field = *number - FirstValue(part.front()) + (part == "yy" ? 2000 : 0);
            continue;
        }
        const char c = text.front();
        text.remove_prefix(1);
        if (part.front() == 'z') {
            const auto hours = TakeNumber(text, 2);
            if ((c != '+' && c != '-') || !hours || !text.starts_with(':')) return std::nullopt;
            text.remove_prefix(1);
            const auto minutes = TakeNumber(text, 2);
            if (!minutes || *minutes > 59 || *hours > 14) return std::nullopt;
            offset = (c == '-' ? -1 : 1) * (*hours * 60 + *minutes);
        } else if (c != part.front()) {
            return std::nullopt;
        }
    }
    const bool inRange = text.empty() && fields.tm_year > -1900 && fields.tm_mon >= 0 && fields.tm_mon < 12 &&
                         fields.tm_mday >= 1 &&
                         fields.tm_mday <= DaysInMonth(fields.tm_year + 1900, fields.tm_mon + 1) &&
                         fields.tm_hour < 24 && fields.tm_min < 60 && fields.tm_sec < 60;
    if (!inRange) return std::nullopt;
    DateTime result;
    result.m_seconds = offset ? timegm(&fields) - *offset * 60 : FromLocal(fields);
    return result;
}

int DateTime::Year() const { return Local(m_seconds).tm_year + 1900; }
int DateTime::Month() const { return Local(m_seconds).tm_mon + 1; }
int DateTime::Day() const { return Local(m_seconds).tm_mday; }

DateTime DateTime::PlusDays(int days) const {
    std::tm fields = Local(m_seconds);
    fields.tm_mday += days;
    DateTime later;
    later.m_seconds = FromLocal(fields);
    return later;
}

int DateTime::DaysInMonth(int year, int month) {
    const auto last = std::chrono::year(year) / month / std::chrono::last;
    return int(unsigned(last.day()));
}
