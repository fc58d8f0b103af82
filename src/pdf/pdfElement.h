#pragma once

#include <string>
#include <vector>

#include "pdf/Predefined.h"

// What stands on a page. Positions are whole points from the lower left corner, upwards.
class pdfElement {
public:
    virtual ~pdfElement() = default;
    virtual std::string getText(int objectID) const = 0;  // the whole object for the file

    int _coordX = 0, _coordY = 0;
    predefinedColor strokeColor = predefinedColor::csNoColor;  // also that of letters
    predefinedColor fillColor = predefinedColor::csNoColor;
};

// Letters begin at their position and stand on it.
class textElement : public pdfElement {
public:
    std::string getText(int objectID) const override;

    std::string content;
    int fontSize = 0;
    predefinedFont font = predefinedFont::csHelvetica;
};

// One item of a paragraph: so far below the one before it, and so far to the right of the paragraph. Without a top
// margin it stands beside the one before it.
struct paragraphLine {
    std::string _strLine;
    int _lineTopMargin = 0, _lineLeftMargin = 0;
};

class paragraphElement : public pdfElement {
public:
    std::string getText(int objectID) const override;

    std::vector<paragraphLine> content;  // may grow until the file is written
    int fontSize = 0;
    predefinedFont font = predefinedFont::csHelvetica;
};

struct pdfLineStyle {
    int width = 1;
    predefinedLineStyle style = predefinedLineStyle::csNormal;
};

// From its position to the end. Its colour stays in force for lines without one that follow on the page.
class lineElement : public pdfElement {
public:
    std::string getText(int objectID) const override;

    int endX = 0, endY = 0;
    pdfLineStyle lineStyle;
};

class rectangleElement : public pdfElement {
public:
    std::string getText(int objectID) const override;

    int oppositeX = 0, oppositeY = 0;
    pdfLineStyle lineStyle;
};
