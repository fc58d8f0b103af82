#pragma once

// The colours, fonts, line styles and alignments that documents are made of.

enum class predefinedColor {
    csNoColor,  // whatever the page has at that moment, which begins with black
    csBlack,
    csWhite,
    csRed,
    csLightRed,
    csDarkRed,
    csOrange,
    csLightOrange,
    csDarkOrange,
    csYellow,
    csLightYellow,
    csDarkYellow,
    csBlue,
    csLightBlue,
    csDarkBlue,
    csGreen,
    csLightGreen,
    csDarkGreen,
    csCyan,
    csLightCyan,
    csDarkCyan,
    csPurple,
    csLightPurple,
    csDarkPurple,
    csGray,
    csLightGray,
    csDarkGray
};

// Every reader has these; the file only names them.
enum class predefinedFont {
    csHelvetica = 1,
    csHelveticaBold,
    csHelveticaOblique,
    csHelvetivaBoldOblique,
    csCourier,
    csCourierBold,
    csCourierOblique,
    csCourierBoldOblique,
    csTimes,
    csTimesBold,
    csTimesOblique,
    csTimesBoldOblique
};

enum class predefinedLineStyle { csNormal, csOutlinedSmall, csOutlined, csOutlinedBig };
enum class predefinedAlignment { csLeft, csRight, csCenter };
