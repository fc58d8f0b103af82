#pragma once

#include "pdf/pdfPage.h"

// A page in rows of text, counted from 1 at the top: headers, framed bands, captions and what else our documents have
// in common.
class PageLayout {
public:
    using Color = predefinedColor;
    static constexpr int Width = pdfPage::width, Third = Width / 3, Middle = Width / 2;
    static constexpr int MarginLeft = 50, MarginRight = 30, Right = Width - MarginRight;
    static constexpr int LineHeight = 18;

    explicit PageLayout(pdfPage& page) : m_CurrentPage(page) {}
    pdfPage& Page() const { return m_CurrentPage; }

    static predefinedFont GetFont(bool bold);
    // Heights in a row: where its text stands, the lower edge of its band, and where something of half a row begins
    // that is lower by a margin.
    static int GetYPosInLine(int row) { return pdfPage::height - row * LineHeight - 1; }
    static int SetYPosLine(int row) { return pdfPage::height - row * LineHeight - 5; }
    static int SetYPosInLine(int row, int margin);

    // What is too long for its space, which ends at `to`, is written smaller, and cut only if that is not enough.
    static int FittingSize(const std::string& text, int size, predefinedFont font, int space);
    void Text(const std::string& text, int x, int row, int size, bool bold = false, Color color = Color::csNoColor,
              int to = Right);
    void Paragraph(std::vector<paragraphLine> lines, int x, int y, int size, Color color = Color::csNoColor,
                   int to = Right);
    void Rule(int row, int x = MarginLeft, int x1 = Right);  // below the row

    void DrawDocument_Header(const std::string& left, const std::string& right, bool bold);
    // The header of a numbered page of a project.
    void Draw_TGA_Header(const std::string& left, const std::string& right, const std::string& project,
                         const std::string& page);
    void DrawFooter(const std::string& text);

    // A framed band, with texts in its first row.
    void DrawSingleRectangle(int row, const std::string& left, const std::string& right = "", bool bold = true);
    void DrawRectangleMultiRow(int firstRow, int lastRow);
    void DrawRectangleMultiRow_FixedWidth(int firstRow, int lastRow, int x, int width, const std::string& text = "");
    // One that begins lower by the allowance.
    void DrawRectangleMultiRow_FixedWidth(int firstRow, int lastRow, int x, int width, int allowance,
                                          const std::string& text = "");
    void DrawCheckBox(int row, bool left, bool ticked);

private:
    void TextInBand(const std::string& text, int x, int row, int size);

    pdfPage& m_CurrentPage;
};
