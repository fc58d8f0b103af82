#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "pdf/Predefined.h"

// Base class of everything on a page. Coordinates are in points from the lower left corner of the page, y upwards.
class pdfElement {
public:
    virtual ~pdfElement() = default;
    virtual std::string getText(int objectID) const = 0;  // the complete object in the file

    int _coordX = 0, _coordY = 0;
    predefinedColor strokeColor = predefinedColor::csNoColor;  // of lines and letters
    predefinedColor fillColor = predefinedColor::csNoColor;
};

// A line of text. Its position is the left end of the baseline.
class textElement : public pdfElement {
public:
    std::string getText(int objectID) const override;

    std::string content;
    int fontSize = 0;
    predefinedFont font = predefinedFont::csHelvetica;
    // Turns, scales or moves the text, seen from its position. glm::rotate(mat4(1), angle, vec3(0, 0, 1)) turns it to
    // the left.
    mat4 transform{1};
};

// A text in a paragraph. The top margin is the distance from the previous text: 0 for the same line. The left margin is
// the distance from the left edge of the paragraph.
struct paragraphLine {
    std::string _strLine;
    int _lineTopMargin = 0, _lineLeftMargin = 0;
};

class paragraphElement : public pdfElement {
public:
    std::string getText(int objectID) const override;

    std::vector<paragraphLine> content;  // texts can be added until the file is written
    int fontSize = 0;
    predefinedFont font = predefinedFont::csHelvetica;
};

struct pdfLineStyle {
    int width = 1;
    predefinedLineStyle style = predefinedLineStyle::csNormal;
};

// A line from (_coordX, _coordY) to (endX, endY). Its colour also applies to later lines and frames with csNoColor.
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
