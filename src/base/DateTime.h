#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A moment, to the second, read and written in the local time of the device.
//
// Formats are those of strftime, with numbers alone. The difference to universal time, %z, is the last in a format and
// written as +01:00.
class DateTime {
public:
    static constexpr const char* STORED = "%Y-%m-%d %H:%M:%S.%z";

    DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime Now();
    // None if something follows, or the day does not exist. Leading zeros may be missing.
    static std::optional<DateTime> Parse(const std::string& text, const char* format = STORED);
    std::string ToString(const char* format = STORED) const;

    int Year() const;
    int Month() const;  // from 1
    int Day() const;
    static int DaysInMonth(int year, int month);
    DateTime PlusDays(int days) const;  // at the same time of day

    auto operator<=>(const DateTime&) const = default;

private:
    std::int64_t m_seconds = 0;  // since the beginning of 1970, universal time
};
