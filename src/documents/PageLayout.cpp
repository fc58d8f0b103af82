#include "documents/PageLayout.h"

#include "documents/Printable.h"
#include "engine/base/Utf8.h"
#include "pdf/textAdapter.h"

using enum predefinedColor;
using enum predefinedFont;

predefinedFont PageLayout::GetFont(bool bold) { return bold ? csHelveticaBold : csHelvetica; }

int PageLayout::FittingSize(const std::string& text, int size, predefinedFont font, int space) {
    constexpr int SMALLEST = 6;  // the smallest size that is legible on paper
    while (size > SMALLEST && textAdapter::wordWeight(text, size, font) > space) --size;
    return size;
}

int PageLayout::SetYPosInLine(int row, int margin) {
    return SetYPosLine(row) + LineHeight / 2 - (LineHeight < margin ? 6 : margin + 1);
}

void PageLayout::Text(const std::string& value, int x, int row, int size, bool bold, Color color, int to) {
    const std::string text = Printable(value);
    const predefinedFont font = GetFont(bold);
    size = FittingSize(text, size, font, to - x);
    m_CurrentPage.addText(textAdapter::fitText(text, size, font, to - x), x, GetYPosInLine(row), font, size, color);
}

void PageLayout::Paragraph(std::vector<paragraphLine> lines, int x, int y, int size, Color color, int to) {
    for (auto& [text, top, left] : lines) {
        text = Printable(text);
        size = FittingSize(text, size, csHelvetica, to - x - left);
    }
    for (auto& [text, top, left] : lines) text = textAdapter::fitText(text, size, csHelvetica, to - x - left);
    m_CurrentPage.addParagraph(std::move(lines), x, y, csHelvetica, size, color);
}

void PageLayout::Rule(int row, int x, int x1) {
    const int y = SetYPosLine(row) - 1;
    m_CurrentPage.drawLine(x, y, x1, y, csLightGray);
}

void PageLayout::DrawDocument_Header(const std::string& left, const std::string& right, bool bold) {
    const int y = pdfPage::height - LineHeight;
    m_CurrentPage.addText(Printable(left), MarginLeft, y, GetFont(bold), 12);
    if (!right.empty()) m_CurrentPage.addText(Printable(right), Width - Third - 30, y, csHelvetica, 11);
}

void PageLayout::Draw_TGA_Header(const std::string& left, const std::string& right, const std::string& project,
                                 const std::string& page) {
    DrawDocument_Header(left, right, true);
    DrawSingleRectangle(2, "Projekt-Nr.:          Bez.: " + project, std::string(37, ' ') + "Seite " + page, false);
}

void PageLayout::DrawFooter(const std::string& text) {
    m_CurrentPage.drawLine(MarginLeft, 20, Right, 20, csBlack);  // csNoColor would keep the grey of Rule()
    m_CurrentPage.addText(Printable(text), Middle - 20, 10, csHelvetica, 10);
    m_CurrentPage.addText("Brimova", Width - 120, 10, csHelvetica, 9);
}

void PageLayout::DrawSingleRectangle(int row, const std::string& left, const std::string& right, bool bold) {
    DrawRectangleMultiRow(row, row);
    const std::string blanks = right.substr(0, right.find_first_not_of(' '));
    const int end = right.empty() ? Right : Width - Third + textAdapter::wordWeight(blanks, 12, GetFont(bold));
    if (!left.empty()) Text(left, MarginLeft + 3, row, 12, bold, csNoColor, end - 5);
    if (!right.empty()) Text(right, Width - Third, row, 12, bold);
}

void PageLayout::DrawRectangleMultiRow(int firstRow, int lastRow) {
    m_CurrentPage.drawRectangle(MarginLeft, SetYPosLine(firstRow - 1), Right, SetYPosLine(lastRow), csLightGray,
                                csWhite);
}

void PageLayout::DrawRectangleMultiRow_FixedWidth(int firstRow, int lastRow, int x, int width,
                                                  const std::string& text) {
    m_CurrentPage.drawRectangle(x, SetYPosLine(firstRow - 1), x + width, SetYPosLine(lastRow), csBlack, csWhite);
    TextInFrame(text, x, width, firstRow, 12);
}

void PageLayout::DrawRectangleMultiRow_FixedWidth(int firstRow, int lastRow, int x, int width, int allowance,
                                                  const std::string& text) {
    m_CurrentPage.drawRectangle(x, SetYPosLine(firstRow - 1) - allowance, x + width, SetYPosLine(lastRow) + 1, csBlack,
                                csWhite);
    TextInFrame(text, x, width, firstRow, 11);
}

void PageLayout::TextInFrame(const std::string& text, int x, int width, int row, int size) {
    const int letters = Utf8::CountLetters(text);
    if (letters > 0) Text(text, x + (letters < 2 ? 15 : 11), row, size, false, csNoColor, x + width);
}

void PageLayout::DrawCheckBox(int row, bool left, bool ticked) {
    const int x = left ? MarginLeft : Middle, y = GetYPosInLine(row), size = 7;
    const auto draw = [&](int x0, int y0, int x1, int y1) {
        m_CurrentPage.drawLine(x + x0, y + y0, x + x1, y + y1, csBlack);
    };
    draw(0, 0, size, 0);
    draw(size, 0, size, size);
    draw(size, size, 0, size);
    draw(0, size, 0, 0);
    if (!ticked) return;
    draw(2, 4, 5, 2);
    draw(5, 2, 9, 9);
}
