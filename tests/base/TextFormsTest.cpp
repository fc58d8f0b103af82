#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "base/DateTime.h"
#include "base/Numbers.h"
#include "base/Serializable.h"
#include "base/ShownName.h"

namespace {

TEST(Numbers, AreShownInGerman) {
    const struct {
        double value;
        const char *format, *text;
    } cases[] = {
        {2.675, "0.00", "2,68"},
        {12345.5, "0.00", "12345,50"},
        {3.0, "0.##", "3"},
        {2.5, "0", "3"},
        {-0.001, "0.00", "0,00"},
        {12.5, "0.##", "12,5"},
        {1.234, "0.00m", "1,23m"},
        {100, "0", "100"},
        {-980.25, "0.##", "-980,25"},
        {0.5, "0.0##", "0,5"},
        {1e20, "0.00", "100000000000000000000,00"},
        {0.30000000000000004, "0.#################", "0,3"},
        {NAN, "0.00", "NaN"},
    };
    for (const auto& [value, format, text] : cases) EXPECT_EQ(Numbers::DoubleToString(value, format), text);
}

TEST(Numbers, AreStoredWithPointAndComeBack) {
    EXPECT_EQ(Numbers::Stored(0.1f), "0.1");
    EXPECT_EQ(Numbers::Stored(100000.0), "100000");
    EXPECT_EQ(Numbers::Stored(0.00001), "1E-05");
    for (const double value : {0.1 + 0.2, -1e-9, 1e300, 0.0, 123456.789})
        EXPECT_EQ(Numbers::Parse<double>(Numbers::Stored(value)), value);

    Numbers::SeparatorOverride = ",";
    EXPECT_EQ(Numbers::WithSystemSeparator("-2.60"), "-2,60");
    Numbers::SeparatorOverride.clear();
}

TEST(Numbers, ReadsPointAndComma) {
    const struct {
        const char* text;
        std::optional<double> value;
    } cases[] = {
        {"2.5", 2.5}, {"2,5", 2.5}, {" +1.234,5 ", 1234.5}, {"1,234.5", 1234.5}, {"-,5", -0.5}, {"1E-05", 0.00001},
        {"", {}},     {",", {}},    {"1.2.3", {}},          {"2,5 m", {}},       {"nan", {}},   {"inf", {}},
    };
    for (const auto& [text, value] : cases) {
        EXPECT_EQ(Numbers::Parse<double>(text), value) << text;
        EXPECT_EQ(Numbers::Parse<Decimal>(text), value ? std::optional(Decimal(*value)) : std::nullopt) << text;
    }
    EXPECT_EQ(Numbers::Parse<int>(" +2"), 2);
    EXPECT_EQ(Numbers::Parse<int>("2.5"), std::nullopt);
}

TEST(DateTime, IsStoredWithItsUtcOffset) {
    const char* zone = std::getenv("TZ");
    const std::string before = zone ? zone : "";
    auto setZone = [](const char* name) {
        setenv("TZ", name, 1);
        tzset();
    };
    setZone("CET-1CEST,M3.5.0,M10.5.0/3");
    const DateTime winter(2026, 3, 5, 14, 7, 9);
    EXPECT_EQ(winter.ToString(), "2026-03-05 14:07:09.+01:00");
    EXPECT_EQ(DateTime(2026, 7, 5).ToString(), "2026-07-05 00:00:00.+02:00");
    EXPECT_EQ(winter.ToString("%d.%m.%Y"), "05.03.2026");
    EXPECT_EQ(winter.ToString("%d.%m.%y %H:%M"), "05.03.26 14:07");
    EXPECT_EQ(winter.ToString("%d%m%Y-%H%M%S"), "05032026-140709");
    EXPECT_EQ(DateTime::Parse("2026-03-05 14:07:09.+01:00"), winter);
    EXPECT_EQ(DateTime::Parse("05.03.2026 14:07:09", "%d.%m.%Y %H:%M:%S"), winter);

    setZone("NST3:30");  // the stored text means the same moment in another time zone
    EXPECT_EQ(DateTime::Parse("2026-03-05 14:07:09.+01:00"), winter);
    EXPECT_EQ(winter.ToString(), "2026-03-05 09:37:09.-03:30");
    EXPECT_EQ(winter.Day(), 5);

    for (const char* text : {"", "2026-03-05", "2026-02-29 00:00:00.+01:00", "2026-13-01 00:00:00.+01:00",
                             "2026-03-05 14:07:09.123", "2026-03-05 14:07:09.+01:00 "})
        EXPECT_FALSE(DateTime::Parse(text)) << text;

    zone ? setZone(before.c_str()) : void(unsetenv("TZ"));
    tzset();
}

TEST(Serializable, SurvivesJsonAndComparesItsText) {
    const Guid guid = Guid::New();
    const SerializableGuid id = guid;
    EXPECT_EQ(Guid(nlohmann::json(id).get<SerializableGuid>()), guid);
    EXPECT_EQ(nlohmann::ordered_json(SerializableDecimal(1.50_d)).dump(), R"({"Value":"1.50","data":[]})");
    EXPECT_EQ(nlohmann::json::parse(R"({"Value":"2,60"})").get<SerializableDecimal>().ToString(), "2.60");
    EXPECT_NE(SerializableDecimal(1.5_d), SerializableDecimal(1.50_d));
    EXPECT_EQ(SerializableDecimal().ToFloat(), 0);
    EXPECT_EQ(SerializableGuid("{F81D4FAE-7DEC-41D0-A765-00A0C91E6BF6}").ToString(),
              "f81d4fae-7dec-41d0-a765-00a0c91e6bf6");
    EXPECT_EQ(SerializableGuid().ToString(), "");
    EXPECT_THROW((void)Guid(SerializableGuid()), std::invalid_argument);
    for (const char* text : {"f81d4fae-7dec-41d0-a765-00a0c91e6bfg", "f81d4fae7dec-41d0-a765-00a0c91e6bf6-", "1"})
        EXPECT_FALSE(Guid::Parse(text)) << text;
}

TEST(ShownName, ListsTheFirstNamesAndCountsTheRest) {
    EXPECT_EQ(ShownNames({"Küche", " "}), "Küche, (ohne Namen)");
    EXPECT_EQ(ShownNames(std::vector<std::string>(200, "R")), "R, R, R, R, R, R, R, R und 192 weitere");
}

}
