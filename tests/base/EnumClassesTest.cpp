#include "base/EnumClasses.h"

#include <gtest/gtest.h>

#include <cctype>
#include <cstring>

#include "base/I18n.h"
#include "engine/base/EnumNames.h"

TEST(EnumClasses, MembersAreDescribedInTheLanguageOfTheApp) {
    const auto texts = [] {
        return std::vector<std::string>{GetDescription(Brimova_PumpenTyp::geregelt_einstellbar),
                                        GetDescription(HouseTypes::L_House),
                                        GetDescription(HouseTypes::Benutzerdefiniert),
                                        GetDescription(eWaermeerzeuger::vor_1987_NT_Geblaesekessel),
                                        GetDescription(eBrennstoff(21)),
                                        GetDescription(eBrennstoff(-1))};
    };
    EXPECT_EQ(texts(),
              (std::vector<std::string>{"geregelt (einstellbar)", "L-Form", "", "vor 1987 NT-Gebläselkessel", "", ""}));
    I18n_String::Language = 1;
    EXPECT_EQ(texts(), (std::vector<std::string>{"regulated (adjustable)", "L-shape", "",
                                                 "before 1987 low-temp. fan boiler", "", ""}));
    I18n_String::Language = 0;
}

namespace {

// Makes texts and names of enumerators comparable: "Schrägdach" and "Schraegdach" both become "chrgdch".
std::string WithoutVowelsAndS(std::string_view text) {
    std::string letters;
    for (const unsigned char c : text)
        if (std::isalnum(c) && !std::strchr("aeious", std::tolower(c))) letters += char(std::tolower(c));
    return letters;
}

template <class... E>
void ExpectTextsAsNames() {
    const auto check = [](const auto& members) {
        for (const auto member : members)
            EXPECT_EQ(WithoutVowelsAndS(GetDescription(member)), WithoutVowelsAndS(EnumNames::Name(member)))
                << "\"" << GetDescription(member) << "\" stands for " << EnumNames::Name(member);
    };
    (check(EnumNames::All<E>()), ...);
}

}

// The texts stand in a table in the order of the enumerators. If two were swapped, the app would store something else
// than the user has chosen.
TEST(EnumClasses, TextsSayWhatIsStored) {
    ExpectTextsAsNames<HouseSituation, Dachtypen, Ausrichtung, Bauteil_Angrenzart, eWaermeUebergabe, eBrennstoff,
                       Radiatortyp, HeizkoerperDistanceToPump, Gebaeude_Anlagentyp, VentilGroesse, VentilBauform,
                       Brimova_PumpenTyp, Brimova_Typologie, Brimova_Fussbodenaufbau>();
}

// Files hold members as numbers, which the desktop software reads: a new member before one of these would turn stored
// values into others.
TEST(EnumClasses, NewMembersComeLast) {
    EXPECT_EQ(int(Bauteil_Angrenzart::beheizt), 3);
    EXPECT_EQ(int(Brimova_Bodenbelag::Kork), 11);
    EXPECT_EQ(int(Brimova_Fussbodenaufbau::trocken), 1);
    EXPECT_EQ(int(Brimova_MischerTyp::Benutzerdefiniert), 3);
    EXPECT_EQ(int(Brimova_Nennweite::DN100), 14);
    EXPECT_EQ(int(Brimova_PumpenTyp::geregelt_einstellbar), 2);
    EXPECT_EQ(int(Brimova_Typologie::Schleswig_Holstein), 10);
    EXPECT_EQ(int(Energielabel::G), 9);
    EXPECT_EQ(int(Gebaeude_Anlagentyp::Differenzdruckregler_pro_Strang), 2);
    EXPECT_EQ(int(HeizkoerperDistanceToPump::weit), 2);
    EXPECT_EQ(int(HeizkoerperNormtemperatur::_55_45_20), 2);
    EXPECT_EQ(int(Radiatortyp::Fussbodenheizung), 5);
    EXPECT_EQ(int(RaumNutzungsArt::benutzerdefiniert), 8);
    EXPECT_EQ(int(Typologie_GebaeudeTyp::sonstige_Gebaeude), 4);
    EXPECT_EQ(int(VentilBauform::Winkeleck_rechts), 5);
    EXPECT_EQ(int(VentilGroesse::Ventileinsatz), 3);
    EXPECT_EQ(int(Waermequelle::Nah_Fernwaerme), 1);
}
