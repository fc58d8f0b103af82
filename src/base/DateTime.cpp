#include "base/DateTime.h"

#include <chrono>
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

bool HasOffset(std::string_view format) { return format.ends_with("%z"); }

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

std::string DateTime::ToString(const char* format) const {
    const std::tm fields = Local(m_seconds);
    char text[64];
    std::string written(text, std::strftime(text, sizeof text, format, &fields));
    if (HasOffset(format)) written.insert(written.size() - 2, ":");
    return written;
}

std::optional<DateTime> DateTime::Parse(const std::string& text, const char* format) {
    std::tm fields{};
    fields.tm_mday = 1;
    const char* const end = strptime(text.c_str(), format, &fields);
    if (!end || *end || fields.tm_mday > DaysInMonth(fields.tm_year + 1900, fields.tm_mon + 1)) return std::nullopt;
    const long offset = fields.tm_gmtoff;
    DateTime result;
    result.m_seconds = HasOffset(format) ? timegm(&fields) - offset : FromLocal(fields);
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
