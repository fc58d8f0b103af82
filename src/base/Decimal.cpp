#include "base/Decimal.h"

#include <algorithm>
#include <array>
#include <bit>
#include <charconv>
#include <cmath>
#include <ostream>

using Whole = unsigned __int128;

namespace {

constexpr Whole LIMIT = Whole(1) << 96;  // coefficients of decimals are smaller

constexpr auto FLOATING_POWERS = [] {
    std::array<double, 23> powers{1};
    for (std::size_t i = 1; i < powers.size(); ++i) powers[i] = powers[i - 1] * 10;
    return powers;  // a double holds powers of ten exactly up to 10^22
}();

int Bits(Whole value) {
    const auto high = std::uint64_t(value >> 64);
    return high ? 64 + std::bit_width(high) : std::bit_width(std::uint64_t(value));
}

[[noreturn]] void Overflow() { throw std::overflow_error("the number is too large for a decimal"); }

}

// A 256-bit unsigned integer for exact sums and products, before they are rounded to a Decimal.
struct Wide {
    std::array<std::uint64_t, 4> Part{};  // least significant first

    static Wide Product(Whole a, Whole b) {
        const std::uint64_t as[] = {std::uint64_t(a), std::uint64_t(a >> 64)};
        const std::uint64_t bs[] = {std::uint64_t(b), std::uint64_t(b >> 64)};
        Wide product;
        for (int i = 0; i < 2; ++i) {
            Whole carry = 0;
            for (int j = 0; j < 2; ++j) {
                carry += Whole(as[i]) * bs[j] + product.Part[i + j];
                product.Part[i + j] = std::uint64_t(carry);
                carry >>= 64;
            }
            product.Part[i + 2] = std::uint64_t(carry);
        }
        return product;
    }
    Wide& operator+=(const Wide& other) {
        Whole carry = 0;
        for (int i = 0; i < 4; ++i) {
            carry += Whole(Part[i]) + other.Part[i];
            Part[i] = std::uint64_t(carry);
            carry >>= 64;
        }
        return *this;
    }
    Wide& operator-=(const Wide& other) {
        bool borrow = false;
        for (int i = 0; i < 4; ++i) {
            const Whole difference = Whole(Part[i]) - other.Part[i] - borrow;
            Part[i] = std::uint64_t(difference);
            borrow = difference >> 64;
        }
        return *this;
    }
    bool operator<(const Wide& other) const {
        return std::lexicographical_compare(Part.rbegin(), Part.rend(), other.Part.rbegin(), other.Part.rend());
    }
    // Replaces the number by the quotient and returns the remainder.
    std::uint64_t DivideBy(std::uint64_t divisor) {
        Whole rest = 0;
        for (int i = 3; i >= 0; --i) {
            rest = rest << 64 | Part[i];
            if (!rest) continue;
            Part[i] = std::uint64_t(rest / divisor);
            rest %= divisor;
        }
        return std::uint64_t(rest);
    }
    int Bits() const {
        for (int i = 3; i >= 0; --i)
            if (Part[i]) return 64 * i + std::bit_width(Part[i]);
        return 0;
    }

    // Takes the last `scale` digits as decimal places and rounds to the nearest Decimal, ties to even. Drops no more
    // decimal places than necessary.
    Decimal Fit(int scale, bool negative) const {
        const int tooMany = int((Bits() - 97) * 0.30102);
        for (int drop = std::max({0, scale - Decimal::MAX_SCALE, tooMany}); drop <= scale; ++drop) {
            Wide quotient = *this;
            bool more = false;
            std::uint64_t rest = 0, divisor = 1;
            for (int left = drop; left > 0; left -= 19) {
                more |= rest != 0;
                divisor = std::uint64_t(Decimal::POWERS[std::min(left, 19)]);
                rest = quotient.DivideBy(divisor);
            }
            const Whole twice = Whole(rest) * 2;
            if (twice > divisor || (twice == divisor && (more || quotient.Part[0] & 1))) quotient += Wide{{1}};
            if (quotient.Bits() <= 96)
                return {Whole(quotient.Part[1]) << 64 | quotient.Part[0], scale - drop, negative};
        }
        Overflow();
    }
};

Decimal Decimal::Of(double value, int digits) {
    const double size = std::abs(value);
    if (!(size < 0x1p96)) Overflow();
    if (size < 1e-29) return {};
    auto moved = [size](int places) {
        long double value = size;  // extended precision, so that only llrint rounds noticeably
        for (; places > 22; places -= 22) value *= 1e22;
        return places < 0 ? value / FLOATING_POWERS[-places] : value * FLOATING_POWERS[places];
    };
    // log10 may round up to the next whole number, so begin with one decimal place more than needed.
    int scale = std::min(digits - int(std::floor(std::log10(size))), MAX_SCALE);
    auto coefficient = std::uint64_t(std::llrint(moved(scale)));
    while (coefficient >= POWERS[digits]) coefficient = std::uint64_t(std::llrint(moved(--scale)));
    while (scale > 0 && coefficient % 10 == 0) coefficient /= 10, --scale;
    if (scale >= 0) return {coefficient, scale, false};
    const Whole whole = coefficient * POWERS[-scale];
    if (whole >= LIMIT) Overflow();
    return {whole, 0, false};
}

Decimal::Decimal(float value) : Decimal(Of(value, 7)) { m_negative = value < 0 && Coefficient(); }
Decimal::Decimal(double value) : Decimal(Of(value, 15)) { m_negative = value < 0 && Coefficient(); }

std::optional<Decimal> Decimal::Parse(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);

    Wide value;
    int scale = 0;
    bool point = false, digits = false;
    for (const char c : text) {
        if (c == '.' && !point) {
            point = true;
        } else if (c >= '0' && c <= '9') {
            digits = true;
            if (point && value.Bits() > 180) continue;  // too far behind the decimal point to matter
            if (value.Bits() > 180) return std::nullopt;
            Wide eight = value;  // value = 8 * value + 2 * value + digit
            eight += eight, eight += eight, eight += eight;
            value += value;
            value += eight;
            value += Wide{{std::uint64_t(c - '0')}};
            scale += point;
        } else {
            return std::nullopt;
        }
    }
    if (!digits) return std::nullopt;
    try {
        return value.Fit(scale, negative);
    } catch (const std::overflow_error&) {
        return std::nullopt;
    }
}

std::string Decimal::ToString() const {
    std::string text;
    Whole rest = Coefficient();
    for (int place = 0; rest || place <= m_scale; ++place, rest /= 10) {
        if (place && place == m_scale) text += '.';
        text += char('0' + int(rest % 10));
    }
    if (m_negative) text += '-';
    std::reverse(text.begin(), text.end());
    return text;
}

std::ostream& operator<<(std::ostream& out, const Decimal& value) { return out << value.ToString(); }

Decimal::operator double() const {
    Whole whole = Coefficient();
    int scale = m_scale;
    while (whole >> 53 && scale > 0 && whole % 10 == 0) whole /= 10, --scale;
    double value = 0;
    if (whole >> 53 == 0 && scale < int(FLOATING_POWERS.size())) {
        value = double(std::uint64_t(whole)) / FLOATING_POWERS[scale];  // rounds only once, as both operands are exact
        return m_negative ? -value : value;
    }
    const std::string text = ToString();
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

Decimal::operator int() const {
    const Whole whole = Coefficient() / POWERS[m_scale];
    if (whole > Whole(INT32_MAX) + m_negative) throw std::overflow_error("the number is too large for an integer");
    return m_negative ? int(-std::int64_t(whole)) : int(whole);
}

Decimal Decimal::Round(int places, Half half) const {
    if (m_scale <= places) return *this;
    const Whole power = POWERS[m_scale - places];
    const Whole kept = Coefficient() / power, twice = Coefficient() % power * 2;
    const bool up = twice > power || (twice == power && (half == Half::AwayFromZero || kept & 1));
    return {kept + up, places, m_negative};
}

Decimal Decimal::Sum(const Decimal& a, const Decimal& b, bool negativeB) {
    const int scale = std::max(a.m_scale, b.m_scale);
    const Whole powerA = POWERS[scale - a.m_scale], powerB = POWERS[scale - b.m_scale];
    const Whole x = a.Coefficient(), y = b.Coefficient();
    if (::Bits(x) + ::Bits(powerA) <= 96 && ::Bits(y) + ::Bits(powerB) <= 96) {
        const Whole left = x * powerA, right = y * powerB;
        if (a.m_negative != negativeB)
            return left < right ? Decimal(right - left, scale, negativeB) : Decimal(left - right, scale, a.m_negative);
        if (left + right < LIMIT) return {left + right, scale, negativeB};
    }
    Wide left = Wide::Product(x, powerA), right = Wide::Product(y, powerB);
    if (a.m_negative == negativeB) return (left += right).Fit(scale, negativeB);
    return left < right ? (right -= left).Fit(scale, negativeB) : (left -= right).Fit(scale, a.m_negative);
}

Decimal operator*(const Decimal& a, const Decimal& b) {
    const Whole x = a.Coefficient(), y = b.Coefficient();
    const int scale = a.m_scale + b.m_scale;
    const bool negative = a.m_negative != b.m_negative;
    if (scale <= Decimal::MAX_SCALE && ::Bits(x) + ::Bits(y) <= 96) return {x * y, scale, negative};
    return Wide::Product(x, y).Fit(scale, negative);
}

// Long division in steps of up to nine decimal places, until the remainder is zero or the quotient has no room for more
// digits. Trailing zeros that the division has added are dropped.
Decimal operator/(const Decimal& a, const Decimal& b) {
    const Whole divisor = b.Coefficient();
    if (!divisor) throw std::domain_error("a decimal was divided by zero");
    const bool negative = a.m_negative != b.m_negative;
    Whole quotient = a.Coefficient() / divisor, rest = a.Coefficient() % divisor;
    int scale = a.m_scale - b.m_scale;
    const bool even = !rest;
    while (scale < 0 || (rest && scale < Decimal::MAX_SCALE)) {
        int places = std::min(9, scale < 0 && !rest ? -scale : Decimal::MAX_SCALE - scale);
        Whole next = 0;
        const auto tooMany = [&] {
            next = quotient * Decimal::POWERS[places];
            return next >= LIMIT || (next += rest * Decimal::POWERS[places] / divisor) >= LIMIT;
        };
        while (places && tooMany()) --places;
        if (!places) break;
        quotient = next;
        rest = rest * Decimal::POWERS[places] % divisor;
        scale += places;
    }
    if (scale < 0) Overflow();
    if (rest * 2 > divisor || (rest * 2 == divisor && quotient & 1)) ++quotient;
    if (quotient == LIMIT) return Wide{{0, std::uint64_t(quotient >> 64)}}.Fit(scale, negative);
    if (!even)
        while (scale > 0 && quotient % 10 == 0) quotient /= 10, --scale;
    return {quotient, scale, negative};
}
