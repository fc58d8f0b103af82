#include "pdf/pdfElement.h"

#include "engine/base/EnumTable.h"
#include "pdf/FileText.h"
#include "pdf/textAdapter.h"

using namespace FileText;

namespace {

// Red, green and blue, from 0 to 1.
constexpr EnumTable<predefinedColor, const char*> COLORS(
    {"",                                     // none
     "0 0 0",                                // black
     "1 1 1",                                // white
     "1 0 0",    "1 .75 .75",   ".5 0 0",    // red; in each line: normal, light, dark
     "1 .5 0",   "1 .75 0",     "1 .25 0",   // orange
     "1 1 .25",  "1 1 .75",     "1 1 0",     // yellow
     "0 0 1",    ".1 .3 .75",   "0 0 .5",    // blue
     "0 1 0",    ".75 1 .75",   "0 .5 0",    // green
     "0 .5 1",   ".2 .8 1",     "0 .4 .8",   // cyan
     ".5 0 1",   ".75 .45 .95", ".4 .1 .5",  // purple
     ".5 .5 .5", ".75 .75 .75", ".25 .25 .25"});
constexpr EnumTable<predefinedLineStyle, const char*> DASHES({"", "[2 2] 0 d", "[4 4] 0 d", "[6 6] 0 d"});

std::string SetColor(predefinedColor color, const char* operation) {
    return color == predefinedColor::csNoColor ? "" : Line(COLORS[color], " ", operation);
}

std::string SetStyle(const pdfLineStyle& style) {
    const char* dashes = DASHES[style.style];
    return Line(style.width, " w") + (*dashes ? Line(dashes) : "") + Line();
}

template <class Element>
std::string BeginText(const Element& element) {
    return Line("q") + Line("BT") + Line("/F", int(element.font), " ", element.fontSize, " Tf") +
           SetColor(element.strokeColor, "rg");
}

std::string SetPosition(const pdfElement& element) { return Line(element._coordX, " ", element._coordY, " Td"); }

std::string SetTransform(const textElement& text) {
    const mat4& m = text.transform;
    if (m == mat4(1)) return SetPosition(text);
    return Line(m[0].x, " ", m[0].y, " ", m[1].x, " ", m[1].y, " ", m[3].x + float(text._coordX), " ",
                m[3].y + float(text._coordY), " Tm");
}

std::string Show(std::string_view text) { return Line("(", textAdapter::checkText(text), ") Tj"); }

std::string Negative(int number) { return number < 0 ? std::to_string(-number) : "-" + std::to_string(number); }

std::string TextObject(int number, std::string_view content) {
    const std::string digits = textAdapter::encodeHEX(content) + ">";
    return Object(number, Line("/Filter [/ASCIIHexDecode]") + Line("/Length ", digits.size()), digits);
}

std::string DrawingObject(int number, std::string_view content) {
    return Object(number, Line("/Length ", content.size()), content);
}

}

std::string textElement::getText(int objectID) const {
    return TextObject(objectID, BeginText(*this) + SetTransform(*this) + Show(content) + Line("ET") + "Q");
}

std::string paragraphElement::getText(int objectID) const {
    std::string text = BeginText(*this) + SetPosition(*this) + Line("14 TL");
    for (const auto& [line, top, left] : content)
        text += Line(left, " ", Negative(top), " Td") + Show(line) + Line(Negative(left), " 0 Td");
    return TextObject(objectID, text + Line("ET") + Line("Q"));
}

std::string lineElement::getText(int objectID) const {
    return DrawingObject(objectID, SetColor(strokeColor, "RG") + Line("q") + SetStyle(lineStyle) +
                                       Line(_coordX, " ", _coordY, " m") + Line(endX, " ", endY, " l") + Line("S") +
                                       Line("Q"));
}

std::string rectangleElement::getText(int objectID) const {
    return DrawingObject(objectID,
                         Line("q") + SetColor(strokeColor, "RG") + SetColor(fillColor, "rg") + SetStyle(lineStyle) +
                             Line(_coordX, " ", _coordY, " ", oppositeX - _coordX, " ", oppositeY - _coordY, " re") +
                             Line("B") + Line("Q"));
}
