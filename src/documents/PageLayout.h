#pragma once

#include "pdf/pdfPage.h"

// Draws the common elements of all documents on a page, such as headers, frames and texts. The page is divided into
// rows, which are counted from 1 at the top.
class PageLayout {
public:
    using Color = predefinedColor;
    static constexpr int Width = pdfPage::width, Third = Width / 3, Middle = Width / 2;
    static constexpr int MarginLeft = 50, MarginRight = 30, Right = Width - MarginRight;
    static constexpr int LineHeight = 18;

    explicit PageLayout(pdfPage& page) : m_CurrentPage(page) {}
    pdfPage& Page() const { return m_CurrentPage; }

    static predefinedFont GetFont(bool bold);
    // Vertical positions in a row, in points from the lower edge of the page: the baseline of texts, the lower edge of
    // the row, and the middle of the row minus a margin.
    static int GetYPosInLine(int row) { return pdfPage::height - row * LineHeight - 1; }
    static int SetYPosLine(int row) { return pdfPage::height - row * LineHeight - 5; }
    static int SetYPosInLine(int row, int margin);

    // A text that is too long for its space, which ends at `to`, gets a smaller font size. It is truncated only if it
    // does not fit in the smallest size.
    static int FittingSize(const std::string& text, int size, predefinedFont font, int space);
    void Text(const std::string& text, int x, int row, int size, bool bold = false, Color color = Color::csNoColor,
              int to = Right);
    void Paragraph(std::vector<paragraphLine> lines, int x, int y, int size, Color color = Color::csNoColor,
                   int to = Right);
    void Rule(int row, int x = MarginLeft, int x1 = Right);  // a horizontal line below the row

    void DrawDocument_Header(const std::string& left, const std::string& right, bool bold);
    // The header of a numbered page of a project, whose second row names the project and the page.
    void Draw_TGA_Header(const std::string& left, const std::string& right, const std::string& project,
                         const std::string& page);
    void DrawFooter(const std::string& text);

    // Draws a frame around one or more rows, with texts in the first row.
    void DrawSingleRectangle(int row, const std::string& left, const std::string& right = "", bool bold = true);
    void DrawRectangleMultiRow(int firstRow, int lastRow);
    void DrawRectangleMultiRow_FixedWidth(int firstRow, int lastRow, int x, int width, const std::string& text = "");
    // Draws a frame whose upper edge is lower by the allowance.
    void DrawRectangleMultiRow_FixedWidth(int firstRow, int lastRow, int x, int width, int allowance,
                                          const std::string& text = "");
    void DrawCheckBox(int row, bool left, bool ticked);

private:
    void TextInFrame(const std::string& text, int x, int width, int row, int size);

    pdfPage& m_CurrentPage;
};
