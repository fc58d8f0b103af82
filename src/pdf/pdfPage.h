#pragma once

#include <memory>

#include "pdf/pdfElement.h"
#include "pdf/pdfTable.h"

// An A4 page. Later elements cover earlier ones. All elements can be changed until the file is written.
class pdfPage {
public:
    static constexpr int width = 595, height = 842;
    using Color = predefinedColor;

    textElement& addText(std::string text, int x, int y, predefinedFont font, int size, Color color = Color::csNoColor);
    paragraphElement& addParagraph(std::vector<paragraphLine> lines, int x, int y, predefinedFont font, int size,
                                   Color color = Color::csNoColor);
    lineElement& drawLine(int x, int y, int x1, int y1, Color color = Color::csNoColor, int lineWidth = 1);
    rectangleElement& drawRectangle(int x, int y, int x1, int y1, Color stroke, Color fill, int borderWidth = 1);
    // Draws a table with its upper left corner at (x, y). Later changes to the table do not affect the page. Rows below
    // the edge of the page are lost: a long list needs a table for each page.
    void addTable(const pdfTable& table, int x, int y);

    const std::vector<std::unique_ptr<pdfElement>>& elements() const { return m_elements; }

private:
    template <class Element>
    Element& Add(int x, int y, Color stroke);

    std::vector<std::unique_ptr<pdfElement>> m_elements;
};
