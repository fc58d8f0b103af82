#pragma once

#include <array>
#include <compare>
#include <concepts>
#include <cstdint>
#include <iosfwd>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

// An exact decimal number with up to 28 decimal places, for lengths and positions in the plan. Trailing zeros are kept:
// 1.50 equals 1.5 but is written as 1.50, and 1.50 * 2.0 is 3.000. Results that are too large throw
// std::overflow_error, a division by zero throws std::domain_error. Literals are written 0.05_d.
class Decimal {
public:
    enum class Half { ToEven, AwayFromZero };
    static constexpr int MAX_SCALE = 28;

    constexpr Decimal() = default;
    template <std::integral T>
    constexpr Decimal(T value)
        : m_low(value < 0 ? 0 - std::uint64_t(value) : std::uint64_t(value)), m_negative(value < 0) {}
    explicit Decimal(float value);   // rounded to 7 significant digits
    explicit Decimal(double value);  // rounded to 15 significant digits

    // Parses the form in which decimals are stored, "-12.50". Numbers::Parse also reads what users type.
    static std::optional<Decimal> Parse(std::string_view text);
    std::string ToString() const;

    explicit operator double() const;
    explicit operator float() const { return float(double(*this)); }
    explicit operator int() const;  // truncated towards zero

    constexpr int Scale() const { return m_scale; }
    Decimal Round(int places = 0, Half half = Half::ToEven) const;
    constexpr Decimal Abs() const { return m_negative ? -*this : *this; }
    static constexpr const Decimal& Min(const Decimal& a, const Decimal& b) { return b < a ? b : a; }
    static constexpr const Decimal& Max(const Decimal& a, const Decimal& b) { return a < b ? b : a; }

    constexpr Decimal operator-() const { return {Coefficient(), m_scale, !m_negative}; }
    friend Decimal operator+(const Decimal& a, const Decimal& b) { return Sum(a, b, b.m_negative); }
    friend Decimal operator-(const Decimal& a, const Decimal& b) { return Sum(a, b, !b.m_negative); }
    friend Decimal operator*(const Decimal& a, const Decimal& b);
    friend Decimal operator/(const Decimal& a, const Decimal& b);
    Decimal& operator+=(const Decimal& b) { return *this = *this + b; }
    Decimal& operator-=(const Decimal& b) { return *this = *this - b; }
    Decimal& operator*=(const Decimal& b) { return *this = *this * b; }
    Decimal& operator/=(const Decimal& b) { return *this = *this / b; }

    friend constexpr std::weak_ordering operator<=>(const Decimal& a, const Decimal& b) {
        if (a.m_negative != b.m_negative) return a.m_negative ? std::weak_ordering::less : std::weak_ordering::greater;
        return a.m_negative ? CompareSize(b, a) : CompareSize(a, b);
    }
    friend constexpr bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }

private:
    using Whole = unsigned __int128;     // large enough for a coefficient, which has 96 bits
    static constexpr auto POWERS = [] {  // powers of ten by exponent
        std::array<Whole, 39> powers{1};
        for (std::size_t i = 1; i < powers.size(); ++i) powers[i] = powers[i - 1] * 10;
        return powers;
    }();
    friend struct Wide;
    friend consteval Decimal operator""_d(const char* text);

    constexpr Decimal(Whole coefficient, int scale, bool negative)
        : m_low(std::uint64_t(coefficient)), m_high(std::uint32_t(coefficient >> 64)), m_scale(std::uint8_t(scale)),
          m_negative(negative && coefficient) {}
    constexpr Whole Coefficient() const { return Whole(m_high) << 64 | m_low; }
    static constexpr std::weak_ordering CompareSize(const Decimal& a, const Decimal& b) {
        if (a.m_scale == b.m_scale) return a.Coefficient() <=> b.Coefficient();
        if (a.m_scale < b.m_scale) return 0 <=> CompareSize(b, a);
        const Whole power = POWERS[a.m_scale - b.m_scale];
        if (!b.m_high && power >> 64 == 0) return a.Coefficient() <=> b.m_low * power;
        const Whole whole = a.Coefficient() / power;
        if (whole != b.Coefficient()) return whole <=> b.Coefficient();
        return a.Coefficient() % power <=> Whole(0);
    }
    static Decimal Sum(const Decimal& a, const Decimal& b, bool negativeB);
    static Decimal Of(double value, int digits);

    std::uint64_t m_low = 0;
    std::uint32_t m_high = 0;
    std::uint8_t m_scale = 0;
    bool m_negative = false;
};

consteval Decimal operator""_d(const char* text) {
    Decimal::Whole coefficient = 0;
    int scale = -1;
    for (; *text; ++text) {
        if (*text == '.') {
            scale = 0;
            continue;
        }
        if (*text < '0' || *text > '9' || coefficient >> 92) throw std::invalid_argument("not a decimal");
        coefficient = coefficient * 10 + (*text - '0');
        if (scale >= 0) ++scale;
    }
    return {coefficient, scale < 0 ? 0 : scale, false};
}

std::ostream& operator<<(std::ostream& out, const Decimal& value);
