#pragma once

// Colours, fonts, line styles and alignments for documents.

enum class predefinedColor {
    csNoColor,  // the current colour of the page, which is black at first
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

// The standard fonts, which every PDF reader has. The file only contains their names.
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
