#include <gtest/gtest.h>

#include <ctime>

#include "House.h"
#include "calc/VerbrauchVorgang.h"
#include "engine/device/Paths.h"
#include "support/HttpsServer.h"
#include "support/TemporaryFolder.h"

using Tavun::Data::Gebauede::CHeatingData;
using Tavun::Verbrauch::Anlage;
using Tavun::Verbrauch::Berechnung::CVorgang;
using enum CHeatingData::SourceType;

#define VALUE(NAME) #NAME, &Anlage::NAME

namespace {

// Fixture with a house that has an oil boiler. Its climate data come from a server of the test.
class Consumption : public testing::Test {
protected:
    Consumption() {
        Paths::Open("consumption", m_folder);
        House.Request.Config.Values["Klimadaten_Hostname"] = "127.0.0.1";
        House.Request.Config.Values["Klimadaten_Port"] = Climate.Port();
        House.Request.HeatingDevice = CHeatingData{.YearOfConstruction = 1990,
                                                   .IsCentral = true,
                                                   .Consumption = 3000,
                                                   .ConsumptionStart = DateTime(2019, 3, 1),
                                                   .ConsumptionEnd = DateTime(2020, 2, 29),
                                                   .NominalPower = 24,
                                                   .IsLowTemperature = true,
                                                   .Source = Oil};
    }

    CVorgang Run() {
        CVorgang run;
        run.Data = House.Request;
        return run;
    }
    bool IsMarked() const { return std::filesystem::exists(m_folder / "localhost"); }

    ::House House;
    HttpsServer Climate{""};

private:
    const TemporaryFolder m_folder;
};

TEST_F(Consumption, IsRightForThePlantAndNewBoilersInEveryValue) {
    House.Request.HeatingAdditional = {
        {.Consumption = 5, .Source = Wood}, {.Consumption = 2, .Source = Wood}, {.Consumption = 900, .Source = Oil}};
    const struct {
        const char* name;
        double Anlage::*value;
        std::array<double, 3> plants;
    } VALUES[] = {
        {VALUE(Leistung), {24, 17, 17}},
        {VALUE(Nutzflaeche), {150, 150, 150}},
        {VALUE(KF), {1.1, 1.1, 1.1}},
        {VALUE(VerbrauchGemessenkWh), {34440.0, 0, 0}},
        {VALUE(VerbrauchGemessenWWkWh), {5443.2, 0, 0}},
        {VALUE(VerbrauchGemessenHzkWh), {28996.8, 0, 0}},
        {VALUE(VerbrauchHeizung), {31896.480000000003, 27224.328486701663, 27224.328486701663}},
        {VALUE(VerbrauchkWh), {37339.68, 31735.170091586697, 29028.665128655677}},
        {VALUE(VerbrauchQM), {248.9312, 211.567800610578, 193.52443419103784}},
        {VALUE(VerbrauchHeizungQM), {212.6432, 181.49552324467774, 181.49552324467774}},
        {VALUE(VerbrauchLiter), {3246.0000000000005, 2711.5170091586697, 2440.8665128655675}},
        {VALUE(VerbrauchWarmwasser), {5443.2, 4510.841604885032, 1804.3366419540127}},
        {VALUE(VerbrauchWarmwasserQM), {36.288, 30.072277365900216, 12.028910946360085}},
        {VALUE(VerbrauchWarmwasserLiter), {540.0, 3173.5170091586697, 2902.8665128655675}},
        {VALUE(VerbrauchPrimaerGemessen), {3000, 0, 0}},
        {VALUE(VerbrauchPrimaerGemessenkWh), {30240.0, 0, 0}},
        {VALUE(VerbrauchPrimaerGemessenWWkWh), {5443.2, 0, 0}},
        {VALUE(VerbrauchPrimaerGemessenHzkWh), {24796.8, 0, 0}},
        {VALUE(VerbrauchPrimaerHeizung), {27276.480000000003, 22604.328486701663, 22604.328486701663}},
        {VALUE(VerbrauchPrimaerkWh), {32719.680000000004, 27115.170091586697, 24408.665128655677}},
        {VALUE(VerbrauchPrimaerQM), {218.13120000000004, 180.76780061057798, 162.72443419103786}},
        {VALUE(VerbrauchPrimaerHeizungQM), {181.84320000000002, 150.69552324467776, 150.69552324467776}},
        {VALUE(VerbrauchZusatzGemessen), {2, 0, 0}},
        {VALUE(VerbrauchZusatzGemessenkWh), {4200.0, 0, 0}},
        {VALUE(VerbrauchZusatzAnteil), {0.16937669376693767, 0, 0}},
        {VALUE(VerbrauchZusatzHeizung), {4620.0, 4620.0, 4620.0}},
        {VALUE(VerbrauchZusatzkWh), {4620.0, 4620.0, 4620.0}},
        {VALUE(VerbrauchZusatzQM), {30.8, 30.8, 30.8}},
        {VALUE(VerbrauchZusatzHeizungQM), {30.8, 30.8, 30.8}},
        {VALUE(VerbrauchZusatzVol), {2.2, 2.2, 2.2}},
    };
    Climate.Answer({.Body = "110"});
    const auto plants = Run().BerechneErgebnis().value();
    for (const auto& [name, value, expected] : VALUES)
        for (int i = 0; i < 3; ++i) EXPECT_DOUBLE_EQ(plants[i].*value, expected[i]) << name << " of plant " << i;
    auto asked = Climate.Requests().at(0);
    EXPECT_EQ(asked.Method + " " + asked.Path,
              "GET /Klimazeitfaktor?Ort=WetterstationAusPLZ()&Von=20190301&Bis=20200229");
    EXPECT_EQ(asked.Headers["Content-Type"], "application/x-www-form-urlencoded");
}

TEST_F(Consumption, NeedsTheClimateOfThePeriod) {
    const struct {
        HttpsServer::Reply answer;
        double factor;
        bool isMarked;
    } ANSWERS[] = {{{.Fault = HttpsServer::Fault::HangUp}, 0.82, true},
                   {{.Body = " 95\r\n"}, 0.95, false},
                   {{.Body = "95.5"}, 0.82, true},
                   {{.Body = "7"}, 0.07, false},
                   {{.Status = "500 Busy", .Body = "95"}, 0.82, true}};
    for (const auto& [answer, factor, isMarked] : ANSWERS) {
        Climate.Answer(answer);
        EXPECT_EQ(Run().BerechneErgebnis().value()[0].KF, factor) << answer.Status << answer.Body;
        EXPECT_EQ(IsMarked(), isMarked) << answer.Status << answer.Body;
    }
    Climate.Answer({.Body = "0"});
    EXPECT_THROW(Run().BerechneErgebnis(), std::runtime_error);

    const auto asked = Climate.Requests().size();
    House.Request.HeatingDevice->Consumption = 0;
    EXPECT_FALSE(Run().BerechneErgebnis());
    EXPECT_EQ(Climate.Requests().size(), asked);
}

TEST_F(Consumption, DoesNotWaitLongForTheService) {
    Climate.Answer({.Body = "95", .Wait = 40});
    EXPECT_EQ(Run().BerechneErgebnis().value()[0].KF, 0.82);
}

TEST_F(Consumption, GivesHotWaterItsShare) {
    const struct {
        double consumption;
        bool isCentral;
        double hotWater;
    } SHARES[] = {{2000, true, 360}, {10000, true, 3000}, {20000, true, 3600}, {10000, false, 0}};
    House.Request.HeatingDevice->Source = Electricity;
    for (const auto& [consumption, isCentral, hotWater] : SHARES) {
        House.Request.HeatingDevice->Consumption = consumption;
        House.Request.WaterData->IsCentral = isCentral;
        EXPECT_EQ(Run().BerechneErgebnis().value()[0].VerbrauchGemessenWWkWh, hotWater) << consumption;
    }
}

// The number of days must be right even if daylight saving time begins within the period.
TEST_F(Consumption, CountsTheDaysOfThePeriod) {
    const std::string zone = getenv("TZ") ? getenv("TZ") : "";
    setenv("TZ", "Europe/Berlin", 1), tzset();
    for (const auto& [end, days] : {std::pair{DateTime(2019, 7, 1), 181}, {DateTime(2020, 12, 31), 730}}) {
        House.Request.HeatingDevice->ConsumptionStart = DateTime(2019, 1, 1);
        House.Request.HeatingDevice->ConsumptionEnd = end;
        const Anlage plant = Run().BerechneErgebnis().value()[0];
        EXPECT_DOUBLE_EQ(plant.VerbrauchWarmwasser * days, plant.VerbrauchGemessenWWkWh * 365);
    }
    zone.empty() ? unsetenv("TZ") : setenv("TZ", zone.c_str(), 1);
    tzset();
}

TEST_F(Consumption, KnowsBoilersByKindAndAge) {
    enum Kind { Constant, LowTemperature, Condensing };
    const struct {
        Kind kind;
        bool newBurner;
        int year;
        double power, efficiency;
    } BOILERS[] = {
        {Condensing, false, 1986, 24, 0.9040328962133184},
        {Condensing, false, 1987, 24, 0.9283139137398504},
        {Condensing, false, 1995, 24, 1.0248452551123768},
        {LowTemperature, false, 1986, 24, 0.811112910567568},
        {LowTemperature, true, 1986, 24, 0.8400569995458524},
        {LowTemperature, true, 1994, 24, 0.8497050292052806},
        {LowTemperature, false, 1995, 24, 0.8883867137210606},
        {Constant, false, 1977, 24, 0.7107815834729434},
        {Constant, true, 1977, 24, 0.7377253246340859},
        {Constant, false, 1978, 24, 0.7506379475355841},
        {Constant, true, 1986, 24, 0.7736239874915823},
        {Constant, false, 1987, 24, 0.7736239874915823},
        {Constant, false, 1995, 10, 0.845},
    };
    for (const auto& [kind, newBurner, year, power, efficiency] : BOILERS) {
        auto& device = *House.Request.HeatingDevice;
        device.IsCondensing = kind == Condensing;
        device.IsLowTemperature = kind == LowTemperature;
        device.NewBurner = newBurner;
        device.YearOfConstruction = year;
        device.NominalPower = power;
        CVorgang run = Run();
        run.BerechneErgebnis();
        EXPECT_DOUBLE_EQ(run.NutzungsgradIst(), efficiency) << kind << " of " << year;
    }
}

TEST_F(Consumption, ChoosesThePowerOfTheNewBoiler) {
    // A new boiler gets at least 17 kW, but no more than the old boiler has.
    for (const auto& [old, power] : {std::pair{12, 12}, {24, 17}, {40, 17}}) {
        House.Request.HeatingDevice->NominalPower = old;
        EXPECT_EQ(Run().BerechneErgebnis().value()[1].Leistung, power);
    }
    const CVorgang run = Run();
    EXPECT_EQ(run.BerechneLeistung(20, 1800 * 24), 20);  // 24 kW are needed, only a fifth more than 20 kW
    EXPECT_EQ(run.BerechneLeistung(20, 1800 * 25), 25);
}

}
