#include "base/EnumClasses.h"

#include <gtest/gtest.h>

#include "base/I18n.h"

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
