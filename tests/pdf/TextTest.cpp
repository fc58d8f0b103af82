#include <gtest/gtest.h>

#include "pdf/textAdapter.h"

namespace {

using enum predefinedFont;

TEST(PdfText, IsAsWideAsItsFontSays) {
    const struct {
        const char* text;
        predefinedFont font;
        int size, width;
    } cases[] = {
        {"Datum:", csHelvetica, 12, 39},
        {" AaW", csHelvetica, 1000, 278 + 667 + 556 + 944},
        {" AaW", csHelveticaOblique, 1000, 278 + 667 + 556 + 944},
        {"A", csHelveticaBold, 1000, 722},
        {"A", csHelvetivaBoldOblique, 1000, 722},
        {"ij.M", csCourierBoldOblique, 1000, 2400},
        {" a", csTimes, 1000, 250 + 444},
        {"W", csTimesBold, 1000, 1000},
        {"A", csTimesOblique, 1000, 611},
        {"'`", csHelvetica, 1000, 191 + 333},
        {"äßÿ", csHelvetica, 1000, 556 + 611 + 500},
        {"\t\x7F\u0081", csHelvetica, 1000, 278 + 350 + 350},
        {"5 €", csHelvetica, 1000, 556 + 278},  // the euro sign is not written to the file
        {"aaaaa", csCourier, 1500, 4500},
        {"a", csCourier, 7, 4},
        {"--------- ", csTimes, 250, 812},  // rounded from 811.75
        {"     ", csTimes, 2, 2},           // 2.5 is rounded to the even 2
        {"      ", csTimes, 1, 2},          // 1.5 is rounded to the even 2
    };
    for (const auto& [text, font, size, width] : cases)
        EXPECT_EQ(textAdapter::wordWeight(text, size, font), width) << text << " " << int(font);
}

TEST(PdfText, IsCutWhereItDoesNotFit) {
    const struct {
        const char* text;
        int space;
        const char* cut;
    } cases[] = {
        // In Courier at 10 points, a character is 6 points wide.
        {"Küche", 30, "Küche"},
        {"Küche", 24, "Küche"},  // a text may be one character too wide
        {"Küche", 23, "K..."},
        {"Größe", 17, "..."},
        {"Größe", 11, "..."},  // the dots replace the two characters that are left
        {"Größe", -1, "..."},
        {"Preis €", 500, "Pre..."},
        {"", 0, ""},
    };
    for (const auto& [text, space, cut] : cases)
        EXPECT_EQ(textAdapter::cropWord(text, 10, csCourier, space), cut) << text << " " << space;
    for (const auto& [space, cut] : {std::pair(30, "Küche"), {29, "K..."}, {0, "..."}})
        EXPECT_EQ(textAdapter::fitText("Küche", 10, csCourier, space), cut) << space;
}

}
