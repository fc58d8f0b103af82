#include "base/Decimal.h"

#include <gtest/gtest.h>

#include <random>

namespace {

Decimal Of(const char* text) { return Decimal::Parse(text).value(); }

TEST(Decimal, CalculatesExactlyAndKeepsItsPlaces) {
    const struct {
        const char *a, *operation, *b, *result;
    } cases[] = {
        {"1.50", "+", "2", "3.50"},
        {"0.1", "+", "0.2", "0.3"},
        {"0.1", "-", "0.10", "0.00"},
        {"-1.5", "-", "2.25", "-3.75"},
        {"79228162514264337593543950335", "+", "0.4", "79228162514264337593543950335"},
        {"7.9228162514264337593543950335", "+", "7", "14.922816251426433759354395034"},
        {"1.50", "*", "2.0", "3.000"},
        {"-0.0000000000000000000000000001", "*", "0.5", "0.0000000000000000000000000000"},
        {"123456789012345.678901234", "*", "1.00000000000001", "123456789012346.91346912412346"},
        {"1", "/", "3", "0.3333333333333333333333333333"},
        {"2", "/", "3", "0.6666666666666666666666666667"},
        {"1.50", "/", "1", "1.50"},
        {"10", "/", "4", "2.5"},
        {"6", "/", "0.003", "2000"},
        {"7922816251426433759354395033.3", "/", "0.1", "79228162514264337593543950333"},
        {"79228162514264337593543950.333", "/", "100", "792281625142643375935439.50333"},
        {"1", "/", "7922816251426433759354395033.5", "0.0000000000000000000000000001"},
    };
    for (const auto& [a, operation, b, result] : cases) {
        const Decimal x = Of(a), y = Of(b);
        const Decimal answer = *operation == '+'   ? x + y
                               : *operation == '-' ? x - y
                               : *operation == '*' ? x * y
                                                   : x / y;
        EXPECT_EQ(answer.ToString(), result) << a << operation << b;
    }
    const Decimal largest = Of("79228162514264337593543950335");
    EXPECT_THROW(largest + 1, std::overflow_error);
    EXPECT_THROW(largest * Of("1.1"), std::overflow_error);
    EXPECT_THROW(largest / Of("0.5"), std::overflow_error);
    EXPECT_THROW(Decimal(1) / Of("0.00"), std::domain_error);
    EXPECT_THROW((void)int(Decimal(1) + INT32_MAX), std::overflow_error);
    EXPECT_EQ(int(Decimal(INT32_MIN)), INT32_MIN);
}

// Compares sums and products with integer arithmetic, and checks quotients by multiplying them again.
TEST(Decimal, AgreesWithWholeNumbers) {
    std::mt19937_64 random(7);
    for (int i = 0; i < 20000; ++i) {
        const std::int64_t a = std::int64_t(random()) >> (random() % 32 + 32),
                           b = std::int64_t(random()) >> (random() % 32 + 32);
        const Decimal x = Decimal(a) / 1000, y = Decimal(b) / 100;
        ASSERT_EQ(x + y, Decimal(a + b * 10) / 1000);
        ASSERT_EQ(x - y, Decimal(a - b * 10) / 1000);
        ASSERT_EQ(x * y, Decimal(a * b) / 100000);
        ASSERT_EQ(x < y, a < b * 10);
        if (!b) continue;
        ASSERT_LE((x / y * y - x).Abs(), y.Abs() / 1000000000000000000) << x << " / " << y;
    }
}

TEST(Decimal, ComparesByValue) {
    EXPECT_EQ(Of("1.50"), Of("1.5"));
    EXPECT_EQ(Of("-0.0"), 0);
    EXPECT_LT(Of("-2"), Of("-1.9999999999999999999999999999"));
    EXPECT_GT(Of("79228162514264337593543950335"), Of("0.0000000000000000000000000001"));
}

TEST(Decimal, TakesTheDigitsThatFloatingPointNumbersReallyHave) {
    EXPECT_EQ(Decimal(0.1f).ToString(), "0.1");
    EXPECT_EQ(Decimal(4.05f - 0.1f).ToString(), "3.95");
    EXPECT_EQ(Decimal(1234567.89f).ToString(), "1234568");
    EXPECT_EQ(Decimal(123456789.0f).ToString(), "123456800");
    EXPECT_EQ(Decimal(-9.9999999f).ToString(), "-10");
    EXPECT_EQ(Decimal(0.1 + 0.2).ToString(), "0.3");
    EXPECT_EQ(Decimal(1.0 / 3).ToString(), "0.333333333333333");
    EXPECT_EQ(Decimal(999999999999999.0).ToString(), "999999999999999");
    EXPECT_EQ(Decimal(0x1.8ffffffffffeep6).ToString(), "99.9999999999997") << "99.999999999999744";
    EXPECT_EQ(Decimal(1e-20).ToString(), "0.00000000000000000001");
    EXPECT_EQ(Decimal(1e-40).ToString(), "0");
    EXPECT_EQ(Decimal(1e28), Of("10000000000000000000000000000"));
    EXPECT_THROW(Decimal(1e29), std::overflow_error);
    EXPECT_THROW(Decimal(std::nan("")), std::overflow_error);
    EXPECT_EQ(double(Of("0.3333333333333333333333333333")), 1.0 / 3);
    EXPECT_EQ(float(Of("-0.10")), -0.1f);
    std::mt19937 random(3);
    for (int i = 0; i < 20000; ++i) {
        const int thousandths = int(random() % 2000000) - 1000000;
        const Decimal exact = Decimal(thousandths) / 1000;
        ASSERT_EQ(Decimal(float(exact)), exact);
        ASSERT_EQ(Decimal(double(exact)), exact);
    }
}

TEST(Decimal, Rounds) {
    EXPECT_EQ(Of("2.5").Round(), 2);
    EXPECT_EQ(Of("-2.5").Round(0, Decimal::Half::AwayFromZero), -3);
    EXPECT_EQ(Of("2.675").Round(2).ToString(), "2.68");
    EXPECT_EQ(Of("1.5").Round(3).ToString(), "1.5");
}

TEST(Decimal, ReadsTexts) {
    EXPECT_EQ(Of(" -007.50 ").ToString(), "-7.50");
    EXPECT_EQ(Of(".5").ToString(), "0.5");
    EXPECT_EQ((0.05_d).ToString(), "0.05");
    EXPECT_EQ(Of("0.00000000000000000000000000005").ToString(), "0.0000000000000000000000000000");
    EXPECT_EQ(Of(("3." + std::string(200, '3')).c_str()).ToString(), "3.3333333333333333333333333333");
    for (const char* text : {"", " ", "-", ".", "1,5", "1e3", "1.2.3", "79228162514264337593543950336", "1 2"})
        EXPECT_FALSE(Decimal::Parse(text)) << text;
}

}
