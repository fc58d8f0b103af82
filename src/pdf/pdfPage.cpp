#include "pdf/pdfPage.h"

#include <algorithm>

#include "pdf/textAdapter.h"

template <class Element>
Element& pdfPage::Add(int x, int y, Color stroke) {
    auto element = std::make_unique<Element>();
    Element& added = *element;
    added._coordX = x;
    added._coordY = y;
    added.strokeColor = stroke;
    m_elements.push_back(std::move(element));
    return added;
}

textElement& pdfPage::addText(std::string text, int x, int y, predefinedFont font, int size, Color color) {
    auto& element = Add<textElement>(x, y, color);
    element.content = std::move(text);
    element.font = font;
    element.fontSize = size;
    return element;
}

paragraphElement& pdfPage::addParagraph(std::vector<paragraphLine> lines, int x, int y, predefinedFont font, int size,
                                        Color color) {
    auto& element = Add<paragraphElement>(x, y, color);
    element.content = std::move(lines);
    element.font = font;
    element.fontSize = size;
    return element;
}

lineElement& pdfPage::drawLine(int x, int y, int x1, int y1, Color color, int lineWidth) {
    auto& element = Add<lineElement>(x, y, color);
    element.endX = x1;
    element.endY = y1;
    element.lineStyle.width = lineWidth;
    return element;
}

rectangleElement& pdfPage::drawRectangle(int x, int y, int x1, int y1, Color stroke, Color fill, int borderWidth) {
    auto& element = Add<rectangleElement>(x, y, stroke);
    element.oppositeX = x1;
    element.oppositeY = y1;
    element.fillColor = fill;
    element.lineStyle.width = borderWidth;
    return element;
}

void pdfPage::addTable(const pdfTable& table, int x, int y) {
    const int border = table.borderSize, padding = pdfTable::cellpadding;
    int right = x + border;
    for (const pdfTableColumn& column : table.tableHeader) right += column.columnSize + border;

    const auto drawRow = [&](const pdfTableRow& row, const pdfTableRowStyle& style, int rowHeight) {
        const int bottom = y - rowHeight;
        drawRectangle(x, y, right, bottom, table.borderColor, style.backgroundColor, border);
        int left = x;
        for (int i = 0; i < table.tableHeader.columnsCount(); ++i) {
            const pdfTableColumn& cell = row[i];
            const int space = table.tableHeader[i].columnSize;
            const int size = cell.fontSize ? cell.fontSize : style.fontSize;
            const auto write = [&](std::string_view line, int above) {
                const std::string text = textAdapter::cropWord(line, size, style.font, space - 2 * padding);
                const int rest = space - textAdapter::wordWeight(text, size, style.font);
                const int offset = cell.columnAlign == predefinedAlignment::csLeft    ? padding
                                   : cell.columnAlign == predefinedAlignment::csRight ? rest - padding
                                                                                      : rest / 2;
                addText(text, left + offset, bottom + padding + above, style.font, size, style.fontColor);
            };
            const std::string_view value = cell.columnValue;
            const std::size_t end = value.find('\n');
            if (end != value.npos) write(value.substr(0, end), style.fontSize);
            write(value.substr(end + 1), 0);
            left += space + border;
            if (i + 1 < table.tableHeader.columnsCount()) drawLine(left, y, left, bottom, table.borderColor, border);
        }
        y = bottom;
    };
    const bool hasTwoLines = std::ranges::any_of(table.tableHeader, [](const pdfTableColumn& title) {
        return title.columnValue.find('\n') != std::string::npos;
    });
    drawRow(table.tableHeader, table.tableHeaderStyle,
            table.tableHeaderStyle.fontSize * (hasTwoLines ? 2 : 1) + 2 * padding);
    bool alternate = false;
    for (const pdfTableRow& row : table) {
        drawRow(row, alternate && table.alternateRowStyle ? *table.alternateRowStyle : table.rowStyle,
                table.rowStyle.fontSize + 2 * padding);
        alternate = !alternate;
    }
}
