#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A point in time with a resolution of one second, converted to and from the local time of the device.
//
// Formats are strftime formats with numeric fields only. The UTC offset %z is allowed only at the end of a format, and
// is written as +01:00.
class DateTime {
public:
    static constexpr const char* STORED = "%Y-%m-%d %H:%M:%S.%z";

    DateTime() = default;
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime Now();
    // No value if the text does not match the whole format, or the day does not exist. Leading zeros are optional.
    static std::optional<DateTime> Parse(const std::string& text, const char* format = STORED);
    std::string ToString(const char* format = STORED) const;

    int Year() const;
    int Month() const;  // 1 to 12
    int Day() const;
    static int DaysInMonth(int year, int month);
    DateTime PlusDays(int days) const;  // keeps the local time of day

    auto operator<=>(const DateTime&) const = default;

private:
    std::int64_t m_seconds = 0;  // Unix time
};
